"""Plays whole runs and counts what should never happen in one: python3 tools/Balance/watch.py [--runs N] [--first N] [--again N]

Each run has a number, which says its planet, players, agent, weapon, relics, mods and chips. --again plays one once more,
lists in which frames something was counted, and keeps a record for the game's --replay. CORES=3 says how many are played at once.
"""
import argparse, collections, os, random, re, sys

from balance import AGENTS, CHAPTERS, GROWN, group, table, won
from play import GAME, build, play

# Looked at, and found to be as it should.
EXPECTED = {
    r"AttributeCost$|DeBuffBoltUnleash$": "a price that he pays for what he does",
    r"a mark or a curse$": "he had been hit, or taken a curse, before",
    r"^hurt after a room's last fight": "what has been thrown flies on, and traps know nothing of fights",
    r"^hurt by the dead: (ashwhirl|coalling|nodder|stackling)": "what hurts at a touch does so until it is gone, half a second later",
    r"(nobody sees|was gone): (.* of )?hivebox$": "he sees its drones, which come up beside him and strike for it",
    r"^hurt by what the dying sent: shot \d+ of (glazeslug|skidstone)": "a trail goes on until whoever leaves it is gone",
}

# A curse: whoever has it loses coins at every blow.
OPEN_PURSE = 5971


def ids(pattern, *files):
    return [int(id) for file in files for id in re.findall(pattern, open(os.path.join(GAME, "content", file)).read(), re.M | re.S)]


WEAPONS = ids(r"^(\d+): !AssetData &.*?fixedWeaponSkill: \[\d", "databases/all_assets/weapons.yaml", "databases/all_assets/weapons_more.yaml")
RELICS = ids(r"ID: (24\d{4}),[^\n]*Type: VA,", "tables/Item/relics.yaml")
MODS = ids(r"ID: (25\d{4}),[^\n]*Type: ItemTypeMod", "tables/Item/mods.yaml")
CHIPS = ids(r"^(\d+1): !\w+ \{", "databases/all_upgrade_card/chips.yaml")


def job(number):
    """Of a hundred in a row each planet has five runs of each agent: three alone, one of two and one of three players."""
    chance, chapter, players, hero = random.Random(number), number % 4 + 1, (1, 1, 1, 2, 3)[number // 4 % 5], number // 20 % 5
    grown = GROWN[chapter]
    return {**grown, "label": str(number), "seed": number, "chapter": chapter, "players": players, "hero": hero, "attention": 70, "relive": True, "watched": True, "wantsMoreChips": players == 1,
            "talents": {talent + 1000 * hero: level for talent, level in grown["talents"].items()}, "weapon": chance.choice(WEAPONS), "chips": chance.sample(CHIPS, 2),
            "relics": grown.get("relics", []) + [[chance.choice(RELICS), 1, 0]], "mods": grown["mods"] + [[chance.choice(MODS), 1]]}


def who(run):
    players = job(int(run["Label"]))["players"]
    return f"{CHAPTERS[run['Chapter']]}, {AGENTS[run['Hero']]}" + (f" of {players}" if players > 1 else "")


def tell(runs):
    kinds, known = collections.defaultdict(list), collections.Counter()
    for run in runs:
        for kind, odd in run["Odd"].items():
            why = next((why for pattern, why in EXPECTED.items() if re.search(pattern, kind)), None)
            if kind.startswith("coins gone") and OPEN_PURSE in run["Chips"] + job(int(run["Label"]))["chips"]:
                why = "the open purse, a curse, spills coins"
            if why:
                known[why] += odd["Times"]
            else:
                kinds[kind].append((odd, run))
    print(f"## {len(runs)} runs, {sum(len(run['Rooms']) for run in runs)} rooms\n")
    rows = []
    for kind, some in sorted(kinds.items()):
        odd, run = max(some, key=lambda entry: entry[0]["Worst"])
        rows.append([kind, sum(one["Times"] for one, _ in some), len(some), odd["Worst"], f"--again {run['Label']}", odd["Frame"], who(run), odd["Room"].removeprefix("Build_").split("|")[0]])
    table(["what", "times", "in runs", "worst", "to see it", "frame", "who", "where"], rows)
    print("Left out: " + "; ".join(f"{why} ({times} times)" for why, times in known.most_common()) + ".\n")


def tell_won(runs):
    print("## Runs won\n")
    agents = [(AGENTS[hero], some) for hero, some in group(runs, lambda run: run["Hero"]).items()]
    table(["", *CHAPTERS.values(), "all"], [[name, *(won([run for run in some if run["Chapter"] == chapter]) for chapter in CHAPTERS), won(some)] for name, some in [*agents, ("all", runs)]])


if __name__ == "__main__":
    options = argparse.ArgumentParser(description=__doc__, formatter_class=argparse.RawDescriptionHelpFormatter)
    options.add_argument("--runs", type=int, default=100)
    options.add_argument("--first", type=int, default=1)
    options.add_argument("--again", type=int)
    options = options.parse_args()
    build()
    if options.again is None:
        runs = play([job(number) for number in range(options.first, options.first + options.runs)], "watch")
        tell(runs)
        tell_won(runs)
    else:
        record = os.path.abspath(os.path.join(GAME, f"out/balance/{options.again}.replay"))
        os.makedirs(os.path.dirname(record), exist_ok=True)
        runs = play([{**job(options.again), "record": record}], f"watch-{options.again}")
        for run in runs:
            for kind, odd in sorted(run["Odd"].items()):
                print(f"{kind}: {odd['Times']} times, in frames {' '.join(map(str, odd['Frames']))}")
            print(f"\ndotnet run --project src/Game -- --mute --replay {os.path.relpath(record)} --from-floor {run['Floor']}")
    faults = {kind for run in runs for kind, odd in run["Odd"].items() if odd["IsFault"]}
    sys.exit(f"Faults, whatever else happened: {'; '.join(sorted(faults))}" if faults else 0)
