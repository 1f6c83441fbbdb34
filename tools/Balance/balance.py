"""Measures how hard the game is: python3 tools/Balance/balance.py [--seeds N] [PART ...]

Parts: strength chapters lengths agents weapons bombs chips difficulties levels growth aims month together errands; all of them without a name.
Tables go to the standard output, the runs themselves to out/balance. CORES=3 says how many runs are played at once.
"""
import collections, glob, os, re, statistics, sys

from play import GAME, build, play

CHAPTERS = {1: "1 Fernhollow", 2: "2 Emberwaste", 3: "3 Pale Rime", 4: "4 Heartworks"}
AGENTS = ["Wick", "Sedge", "Hob", "Rill", "Moth"]
PLAYERS = {0: "the game's pilot", 50: "notices 50 %", 70: "notices 70 %", 90: "notices 90 %"}


def mean(values):
    values = list(values)
    return sum(values) / len(values) if values else 0


def won(runs):
    return f"{100 * mean(run['Won'] for run in runs):.0f} %"


def group(runs, key):
    groups = collections.defaultdict(list)
    for run in runs:
        groups[key(run)].append(run)
    return dict(sorted(groups.items()))


def most(names, runs, count=3):
    return ", ".join(f"{name} {100 * times / len(runs):.0f} %" for name, times in collections.Counter(names).most_common(count)) or "-"


def table(head, rows):
    print("| " + " | ".join(head) + " |\n|" + "---|" * len(head))
    for row in rows:
        print("| " + " | ".join(str(cell) if not isinstance(cell, float) else f"{cell:.1f}" for cell in row) + " |")
    print()


def room_of(run):
    return re.sub(r"^Build_|FL0\d_s0\d", "", run["Rooms"][-1]["Name"]).replace("_", " ")


def fights(run):
    return sum(room["Fight"] for room in run["Rooms"]) / 30


def harm(run):
    return sum(room["Harm"] for room in run["Rooms"])


def chapters(n):
    jobs = [{"label": label, "chapter": chapter, "seed": seed, "attention": attention, "relive": label == "second life", "errands": label != "no errands"}
            for attention in PLAYERS for label in ("one life", "second life", "no errands") if attention or label != "no errands" for chapter in CHAPTERS for seed in range(1, n + 1)]
    runs = play(jobs, "chapters")
    print(f"## A new account, {n} runs each\n")
    rows = []
    for (attention, label, chapter), some in group(runs, lambda run: (run["Attention"], run["Label"], run["Chapter"])).items():
        lost, victories = [run for run in some if not run["Won"]], [run for run in some if run["Won"]]
        rows.append([PLAYERS[attention], label, CHAPTERS[chapter], won(some), most([f"floor {run['Floor']}" for run in lost], some), most([room_of(run) for run in lost], some, 2),
                     most([run["Killer"] for run in lost], some, 3), mean(run["Frames"] / 1800 for run in victories) or "-"])
    table(["player", "", "chapter", "won", "lost on", "in", "by", "minutes of a won run"], rows)

    print("## Life, coins, energy and chips in a run (notices 70 %, one life)\n")
    rows = []
    for chapter, some in group([run for run in runs if run["Attention"] == 70 and run["Label"] == "one life"], lambda run: run["Chapter"]).items():
        floors = []
        for floor in (1, 2, 3):
            rooms = [room for run in some for room in run["Rooms"] if room["Floor"] == floor and room["Kind"] == "Starter"]
            bosses = [room for run in some for room in run["Rooms"] if room["Floor"] == floor and room["Kind"] == "Boss"]
            floors.append((f"{mean(room['HpIn'] for room in rooms):.0f} of {mean(room['MaxHp'] for room in rooms):.0f}" if rooms else "-")
                          + (f", boss {mean(room['HpIn'] for room in bosses):.0f} of {mean(room['MaxHp'] for room in bosses):.0f}" if bosses else ""))
        bought = collections.Counter()
        for run in some:
            bought.update(run["Bought"] or {})
        spent = bought.pop("coins spent", 0) / len(some)
        rows.append([CHAPTERS[chapter], *floors, mean(run["Counts"].get("stat_OneGameGetCoin", 0) for run in some), spent,
                     ", ".join(f"{name} {count / len(some):.1f}" for name, count in bought.most_common(6)), mean(run["Energy"] for run in some), mean(len(run["Chips"]) for run in some)])
    table(["chapter", "life at floor 1", "floor 2", "floor 3", "coins found", "coins spent", "taken and bought", "energy", "chips"], rows)

    print("## Monsters (notices 70 %, all runs of the new account)\n")
    some = [run for run in runs if run["Attention"] == 70]
    foes = collections.defaultdict(collections.Counter)
    for run in some:
        for name, foe in run["Foes"].items():
            foes[name].update({key: foe[key] for key in ("Met", "Frames", "Hits", "Harm")})
        if run["Killer"]:
            foes[run["Killer"]]["Kills"] += 1
    rows = [[name, foe["Met"], foe["Kills"], foe["Harm"], foe["Harm"] / foe["Met"] if foe["Met"] else "-", foe["Hits"] * 1800 / foe["Frames"] if foe["Frames"] else "-"]
            for name, foe in sorted(foes.items(), key=lambda entry: (-entry[1]["Kills"], -entry[1]["Harm"]))]
    table(["what", "met", "kills", "harm in all", "harm for each met", "hits a minute"], rows)


def lengths(n):
    jobs = [{"label": "safe", "chapter": chapter, "seed": seed, "attention": attention, "safe": True} for attention in (0, 70) for chapter in CHAPTERS for seed in range(1, n + 1)]
    runs = play(jobs, "lengths")
    print(f"## How long a whole chapter takes, {n} runs each, nothing hurts the hero\n")
    rows = []
    for (attention, chapter), some in group(runs, lambda run: (run["Attention"], run["Chapter"])).items():
        boss = [room for run in some for room in run["Rooms"] if room["Kind"] == "Boss"]
        minutes = sorted(run["Frames"] / 1800 for run in some)
        rows.append([PLAYERS[attention], CHAPTERS[chapter], won(some), mean(minutes), f"{minutes[0]:.1f} to {minutes[-1]:.1f}", mean(fights(run) / 60 for run in some), mean(len(run["Rooms"]) for run in some),
                     mean(room["Fight"] / 30 for room in boss), mean(map(harm, some)), mean(len(run["Chips"]) for run in some)])
    table(["player", "chapter", "done", "minutes", "from, to", "of them fights", "rooms", "seconds for a boss", "life that blows would have cost", "chips"], rows)


def agents(n):
    jobs = [{**brought(hero, chapter, difficulty), "seed": seed, "attention": 70, "relive": True} for seed in range(1, n + 1) for difficulty in (1, 2) for chapter in CHAPTERS for hero in range(5)]
    runs = play(jobs, "agents")
    print(f"## Agents with their own weapons and what they have on the first win of each planet, {n} runs each (notices 70 %, second life)\n")
    table(["agent", *(f"{name}: {chapter}" for name in ("Gentle", "Normal") for chapter in CHAPTERS.values()), "seconds of fight a room", "harm a minute of fight"], [
        [AGENTS[hero], *(won([run for run in some if (run["Difficulty"], run["Chapter"]) == (difficulty, chapter)]) for difficulty in (1, 2) for chapter in CHAPTERS),
         mean(room["Fight"] / 30 for run in some for room in run["Rooms"] if room["Kind"] == "Challenge"), 60 * sum(map(harm, some)) / sum(map(fights, some))]
        for hero, some in group(runs, lambda run: run["Hero"]).items()])


def weapons(n):
    text = "\n".join(open(file).read() for file in sorted(glob.glob(os.path.join(GAME, "content/databases/all_assets/weapons*.yaml"))))
    kinds = [(int(id), name, [int(skill) for skill in skills.split(",")]) for id, name, skills in
             re.findall(r"^(\d+): !AssetData &.*?identifyName: (\w+).*?fixedWeaponSkill: \[([\d, ]+)\]", text, re.M | re.S)]
    skills = dict(re.findall(r"^(\d+):\s+identifyName: (\w+)", "\n".join(open(file).read() for file in glob.glob(os.path.join(GAME, "content/databases/all_weapon_skill/*"))), re.M))

    # Every special attack on planet 1; on the others they take turns.
    grown = {2: GROWN[2] | {"heroLevel": 8}, 3: GROWN[3] | {"heroLevel": 12}}
    jobs = [{"label": name, "chapter": 1, "seed": seed, "attention": 70, "weapon": weapon, "skill": skill, "relive": True} for weapon, name, special in kinds for skill in special for seed in range(1, n + 1)]
    jobs += [{"label": name, "chapter": chapter, "seed": seed, "attention": 70, "weapon": weapon, "skill": special[seed % len(special)], "relive": True, **more}
             for chapter, more in grown.items() for weapon, name, special in kinds for seed in range(1, n + 1)]
    runs = play(jobs, "weapons")
    print(f"## Weapons in Wick's hands (notices 70 %): planet 1 at level 1, {n} runs for each special attack; planets 2 and 3 at levels 8 and 12, {n} runs each, with the second life\n")
    rows = []
    for name, some in group(runs, lambda run: run["Label"]).items():
        first = [run for run in some if run["Chapter"] == 1]
        rows.append([name, *(won([run for run in some if run["Chapter"] == chapter]) for chapter in (1, 2, 3)), mean(room["Fight"] / 30 for run in first for room in run["Rooms"] if room["Kind"] == "Challenge"),
                     ", ".join(f"{skills[str(skill)]} {won(part)}" for skill, part in group(first, lambda run: run["Skill"]).items())])
    table(["weapon", "planet 1", "planet 2", "planet 3", "seconds of fight a room", "its special attacks on planet 1"], rows)


def bombs(n):
    text = "\n".join(open(file).read() for file in sorted(glob.glob(os.path.join(GAME, "content/databases/all_assets/weapons*.yaml"))))
    records = [record for record in re.split(r"^(?=\d+: )", text, flags=re.M) if "!BombModData" in record]
    kinds = {-1: "none thrown"} | {int(record.split(":")[0]): re.search(r"identifyName: (\w+)", record)[1] for record in records}
    jobs = [{"label": name, "chapter": 1, "seed": seed, "attention": 70, "hero": hero, "weapon": weapon, "skill": skill, "bomb": bomb, "bombsARoom": 2}
            for bomb, name in kinds.items() for hero, weapon, skill in ((0, 101, 721), (2, 121, 11)) for seed in range(1, n + 1)]
    runs = play(jobs, "bombs")
    print(f"## Bombs, two in every room, thrown where two foes or something huge stand: planet 1 at level 1, {n} runs each of Wick with the spark gun and Hob with the maul\n")
    rows = []
    for name, some in group(runs, lambda run: run["Label"]).items():
        thrown = sum(run["Counts"].get("stat_OneGameBombUse", 0) for run in some) or 1
        rows.append([name, won(some), thrown / len(some), sum(run["Dealt"].get("Bomb", 0) for run in some) / thrown, f"{sum(run['BombKills'] for run in some) / thrown:.2f}",
                     mean(fights(run) / len(run["Rooms"]) for run in some), mean(harm(run) / len(run["Rooms"]) for run in some)])
    table(["bomb", "won", "thrown in a run", "life that each took", "foes that each felled", "seconds of fight a room", "harm a room"], rows)


def chips(n):
    text = open(os.path.join(GAME, "content/databases/all_upgrade_card/chips.yaml")).read()
    together = set(re.findall(r"^\.(\w+): &\w+ \{.*onlyForMultiplay", text, re.M))
    kinds = [(int(id), name) for id, family, name in re.findall(r"^(\d+): !\w+ \{.*?<<: \*(\w+),.*?identifyName: (\w+),", text, re.M) if id.endswith("1") and family not in together]
    rarity = {"none": "none"} | {name: "curse" if chip // 100 == 59 else "DCBAS"[chip // 1000 - 1] for chip, name in kinds}
    common = {"chapter": 1, "noChips": True, "relive": True, "weapon": 101, "skill": 721, "strength": {"1": [75, 80, 36, 40]}}
    # Who notices a little more or less plays the same rooms anew.
    jobs = [common | {"label": name, "seed": seed, "attention": attention, "chips": [chip] if chip else []}
            for seed in range(1, n + 1) for chip, name in [(0, "none")] + kinds for attention in ([70] if chip else range(66, 75))]
    runs = play(jobs, "chips")

    # Points of runs won with one life: half of them counted, half read from the life that was left, less what the seed does to everybody.
    for some in group(runs, lambda run: run["Seed"]).values():
        for run in some:
            run["Life"] = run["Rooms"][-1]["HpOut"] / run["MaxHp"] - run["Deaths"] if run["Won"] else -1.3
        wins, life = mean(run["Won"] and not run["Deaths"] for run in some), mean(run["Life"] for run in some)
        for run in some:
            run["Points"], run["Life"] = 100 * ((run["Won"] and not run["Deaths"]) - wins), run["Life"] - life
    worth = sum(run["Points"] * run["Life"] for run in runs) / sum(run["Life"] ** 2 for run in runs)
    score = lambda some: mean((run["Points"] + worth * run["Life"]) / 2 for run in some)
    noise = statistics.pstdev((run["Points"] + worth * run["Life"]) / 2 for run in runs)
    groups = group(runs, lambda run: run["Label"])
    print(f"## Each chip alone, at its first level, on planet 1, {n} runs each (notices 70 %, shops; monsters have 75 % of their life and do 80 % of their harm, the king little more than a third of both)\n")
    rows = []
    for kind in ("none", "D", "C", "B", "A", "S", "curse"):
        ranked = sorted(((score(some), name) for name, some in groups.items() if rarity[name] == kind), reverse=True)
        told = [f"{name} {points:+.0f}" for points, name in ranked]
        rows.append([kind, f"{mean(points for points, _ in ranked):+.0f}", f"{noise / (n * len(ranked)) ** 0.5:.0f}", ", ".join(told[:5]), ", ".join(told[-5:])])
    table(["rarity", "points of runs won against the mean", "error", "best", "worst"], rows)
    print(f"One chip's points are uncertain by {noise / n ** 0.5:.0f}; those of none by no less, as its runs on one seed share their ways.\n")


def difficulties(n):
    jobs = [{"label": str(difficulty), "chapter": chapter, "seed": seed, "attention": attention, "difficulty": difficulty, "relive": False}
            for difficulty in (1, 2, 3) for attention in (70, 90) for chapter in CHAPTERS for seed in range(1, n + 1)]
    runs = play(jobs, "difficulties")
    print(f"## Difficulties, a new account, {n} runs each, one life\n")
    table(["player", "difficulty", *CHAPTERS.values(), "harm a minute of fight"], [
        [PLAYERS[attention], ["", "Gentle", "Normal", "Merciless"][difficulty], *(won([run for run in some if run["Chapter"] == chapter]) for chapter in CHAPTERS), 60 * sum(map(harm, some)) / sum(map(fights, some))]
        for (attention, difficulty), some in group(runs, lambda run: (run["Attention"], run["Difficulty"])).items()])


def levels(n):
    steps = (1, 3, 5, 8, 12, 16, 20, 25, 30)
    talents = {level: talents_at(level) for level in steps}
    jobs = [{"label": "levels", "chapter": chapter, "seed": seed, "attention": attention, "heroLevel": level, "talents": talents[level]}
            for level in steps for attention in (50, 70) for chapter in CHAPTERS for seed in range(1, n + 1)]
    runs = play(jobs, "levels")
    print(f"## What the agent's level does alone (Wick, {n} runs each, one life)\n")
    table(["player", "level", "life", *CHAPTERS.values()], [
        [PLAYERS[attention], level, mean(run["StartHp"] for run in some), *(won([run for run in some if run["Chapter"] == chapter]) for chapter in CHAPTERS)]
        for (attention, level), some in group(runs, lambda run: (run["Attention"], run["HeroLevel"])).items()])


def talents_at(level):
    """Of Wick, by the rows that unlock them."""
    text = open(os.path.join(GAME, "content/tables/HeroLevel.yaml")).read()
    found = [0] * 4
    for row in re.split(r"^- ", text, flags=re.M)[1:]:
        if int(re.search(r"\bLevel: (\d+)", row)[1]) <= level and (talent := re.search(r"UnlockTalentLevel: (\d+)", row)):
            index = re.search(r"UnlockTalentIndex: (\d+)", row)
            found[int(index[1]) if index else 0] = int(talent[1])
    return {talent: value for talent, value in zip((1011, 1021, 1031, 1041), found) if value}


def growth(n):
    kinds = {"grows, second life": (True, True), "grows, one life": (True, False), "never spends, second life": (False, True)}
    jobs = [{"label": label, "seed": seed, "attention": attention, "relive": relive, "runs": 30, "grows": grows}
            for label, (grows, relive) in kinds.items() for attention in (1, 25, 50, 70) for seed in range(1, n + 1)]
    careers = play(jobs, "growth")
    print(f"## A player from his first day on, {n} careers each, at most 30 runs, 6 runs a day\n")
    rows = []
    for (attention, label), some in group(careers, lambda career: (career["Attention"], career["Label"])).items():
        for chapter in CHAPTERS:
            tries, wins, runs = [], [], [run for career in some for run in career["Runs"] if run["Chapter"] == chapter]
            for career in some:
                here = [run for run in career["Runs"] if run["Chapter"] == chapter]
                if here:
                    tries.append(len(here))
                if here and here[-1]["Won"]:
                    wins.append(here[-1] | {"Number": career["Runs"].index(here[-1]) + 1})
            if runs:
                last = wins or runs
                rows.append([f"notices {attention} %", label, CHAPTERS[chapter], f"{len(wins)} of {len(tries)}", statistics.median(tries), statistics.median(run["Number"] for run in wins) if wins else "-",
                             mean(run["HeroLevel"] for run in last), mean(run["StartHp"] for run in last), mean(run["StartDamage"] for run in last), mean(run["Earned"] for run in runs)])
    table(["player", "", "chapter", "careers that won it", "runs in it", "won at run", "agent's level then", "life", "damage", "cassettes a run"], rows)


def aims(n):
    jobs = [{"label": "grows", "seed": seed, "attention": attention, "relive": True, "runs": 30, "triesNext": True} for attention in (25, 50, 70) for seed in range(1, n + 1)]
    careers = play(jobs, "aims")
    print(f"## The first wins of {3 * n} players (they grow, second life, at most 30 runs)\n")
    first = lambda some, chapter: [next((at + 1 for at, run in enumerate(career["Runs"]) if run["Chapter"] == chapter and run["Won"]), 31) for career in some]
    players = group(careers, lambda career: career["Attention"])
    table(["first won in run", *CHAPTERS.values()], [[name, *(f"{mean(first(some, chapter)):.1f} ({min(first(some, chapter))} to {max(first(some, chapter))})" for chapter in CHAPTERS)]
                                                     for name, some in [*((PLAYERS.get(attention, f"notices {attention} %"), some) for attention, some in players.items()), ("all", careers)]])
    rows = []
    for chapter in CHAPTERS:
        runs = [run for career in careers for run in career["Runs"] if run["Chapter"] == chapter]
        wins = [run for run in runs if run["Won"]]
        if wins:
            rows.append([CHAPTERS[chapter], mean(run["Minutes"] for run in wins), f"{sum(run['NextWon'] for run in wins)} of {len(wins)}",
                         100 * mean(run["CoinsLeft"] / max(1, run["CoinsFound"]) for run in wins), mean(run["CoinsFound"] for run in wins), mean(run["HeroLevel"] for run in wins),
                         mean(run["StartHp"] for run in wins), mean(run["StartDamage"] for run in wins), mean(run["Earned"] for run in runs), len(runs)])
    table(["planet", "minutes of a won run", "won on the next difficulty at once", "coins left %", "coins", "agent's level then", "life", "damage", "tapes a run", "runs"], rows)


# What a player has on his first win of each planet (`aims`), as a rule.
GROWN = {
    1: {"heroLevel": 4, "talents": {1011: 1}, "upgrades": {1: 1, 2: 1, 3: 0}, "mods": [[250101, 1]]},
    2: {"heroLevel": 6, "talents": {1011: 1, 1021: 1}, "upgrades": {1: 2, 2: 1, 3: 1, 4: 0, 9: 0}, "mods": [[250101, 1], [250201, 1]], "relics": [[240210, 2, 1]]},
    3: {"heroLevel": 7, "talents": {1011: 1, 1021: 1, 1031: 1}, "upgrades": {1: 2, 2: 1, 3: 1, 4: 0, 9: 0, 5: 0, 6: 0}, "mods": [[250204, 1], [250107, 1]],
        "relics": [[240201, 2, 1], [240102, 3, 1], [240224, 1, 1]]},
    4: {"heroLevel": 10, "talents": {1011: 1, 1021: 1, 1031: 1, 1041: 1}, "upgrades": {1: 2, 2: 1, 3: 1, 4: 0, 9: 0, 5: 0, 6: 0, 8: 0, 7: 0}, "mods": [[250204, 1], [250107, 1]],
        "relics": [[240201, 2, 1], [240102, 3, 1], [240224, 1, 1]]},
}

# The same for Normal, where he comes with what four planets have brought (`month`).
GROWN_MORE = {1: {"heroLevel": 10, "talents": {1011: 1, 1021: 1, 1031: 1, 1041: 1}, "upgrades": {1: 2, 2: 2, 3: 2, 4: 1, 9: 0, 5: 0, 6: 0, 8: 0, 7: 0}, "mods": [[250109, 1], [250201, 1]],
                  "relics": [[240210, 3, 1], [240106, 2, 1], [240105, 2, 1]]}}
GROWN_MORE[2] = GROWN_MORE[1] | {"heroLevel": 11}
GROWN_MORE[3] = GROWN_MORE[1] | {"heroLevel": 12, "talents": {1011: 2, 1021: 1, 1031: 1, 1041: 1}, "mods": [[250109, 1], [250201, 1], [250301, 2, 1]]}
GROWN_MORE[4] = GROWN_MORE[3] | {"heroLevel": 14, "relics": [[240210, 3, 2], [240106, 3, 2], [240105, 2, 1], [240103, 1, 1]]}


def brought(hero, chapter, difficulty=1):
    """By an agent on his first win of a planet; the talents of each are numbered alike."""
    grown = (GROWN if difficulty == 1 else GROWN_MORE)[chapter]
    return grown | {"hero": hero, "chapter": chapter, "difficulty": difficulty, "talents": {talent + 1000 * hero: level for talent, level in grown["talents"].items()}}


def together(n):
    # Half of the companies play one agent, half each the next. Online nobody gets one more chip.
    kinds = {"alone": (1, True)} | {f"{players} {where}": (players, more) for where, more in (("online", False), ("at one device", True)) for players in (2, 3, 4)}
    jobs = [{**brought(seed % 5, chapter, difficulty), "label": label, "seed": seed, "attention": 70, "players": players, "mixed": seed % 10 > 4, "relive": True, "wantsMoreChips": more}
            for seed in range(1, n + 1) for difficulty in (1, 2) for label, (players, more) in kinds.items() for chapter in CHAPTERS]
    runs = play(jobs, "together")
    print(f"## Alone and together, {n} runs each (agents as on the first win of the planet, notices 70 %, second life; who is up helps the others when a room is quiet)\n")
    of = lambda label, difficulty: [run for run in runs if (run["Label"], run["Difficulty"]) == (label, difficulty)]
    table(["players", "", *CHAPTERS.values(), "minutes of a won run", "stuck"], [
        [label, name, *(won([run for run in some if run["Chapter"] == chapter]) for chapter in CHAPTERS), mean(run["Frames"] / 1800 for run in some if run["Won"]) or "-", sum(run["Stuck"] for run in some)]
        for difficulty, name in ((1, "Gentle"), (2, "Normal")) for label in kinds for some in [of(label, difficulty)]])


def month(n):
    jobs = [{"label": "month", "seed": seed, "attention": 70, "relive": True, "days": 30, "runsPerDay": 4} for seed in range(1, n + 1)]
    careers = play(jobs, "month")
    print(f"## A month of {n} players, 4 runs an evening (notices 70 %, second life, no adverts, no money)\n")
    rows = []
    for day in range(30):
        days = [career["Days"][day] for career in careers]
        part = lambda name: mean(sum(one[name]) if isinstance(one[name], list) else one[name] for one in days)
        raised = collections.Counter()
        for one in days:
            raised.update(one["Raised"])
        rows.append([day + 1, part("Steps"), mean(sum(one["Earned"].values()) for one in days), part("Tapes"), mean(sum(one["EmbersFound"].values()) for one in days), part("Embers"), mean(one["Agents"][0] for one in days),
                     part("SuperLevel"), mean(sum(one["Agents"][1:]) for one in days), part("Relics"), part("Mods"), part("Upgrades"), part("Weapons"), part("Chips"), part("Drones"), part("diamond"),
                     mean(sum(count for name, count in one["Raised"].items() if name != "Gacha") for one in days), min(sum(count for name, count in one["Raised"].items() if name != "Gacha") for one in days)])
    table(["evening", "won of 12", "tapes found", "tapes left", "embers found", "embers left", "agent", "beyond", "other agents", "relics", "mods", "upgrades", "weapons", "chips", "drones", "diamonds", "raised", "at least"], rows)
    for name in ("Earned", "Spent", "EmbersFound"):
        sums = collections.Counter()
        for career in careers:
            for day in career["Days"]:
                sums.update(day[name])
        print(f"{name} in a month: " + ", ".join(f"{what} {count // n}" for what, count in sums.most_common(12)) + "\n")
    evenings = (10, 15, 20, 25, 30)
    jobs = [{**career["Days"][day - 1]["Kit"], "label": f"{day}", "chapter": chapter, "difficulty": 3, "seed": 1000 * at + seed, "attention": 70, "relive": True}
            for day in evenings for chapter in (1, 4) for at, career in enumerate(careers) for seed in range(1, 25 // n + 1)]
    runs = play(jobs, "merciless")
    print("## Merciless, with what he has by then\n")
    kinds = {"won": lambda run: run["Won"], "without the second life": lambda run: run["Won"] and not run["Deaths"], "came below a third of his life": lambda run: run["Lowest"] < 1 / 3}
    table(["evening", *(f"{CHAPTERS[chapter]}: {kind}" for chapter in (1, 4) for kind in kinds), "life", "damage", "runs each"], [
        [day, *(f"{100 * mean(kind(run) for run in runs if run['Label'] == str(day) and run['Chapter'] == chapter):.0f} %" for chapter in (1, 4) for kind in kinds.values()),
         mean(run["StartHp"] for run in runs if run["Label"] == str(day)), mean(run["StartDamage"] for run in runs if run["Label"] == str(day)), 25 // n * n] for day in evenings])


def errands(n):
    kinds = {"nothing": ["Chest", "Card", "Heart", "Bonfire", "Jar", "Bench"], "all": [], "all but the stout jar": ["Jar"], "only the stout jar": ["Chest", "Card", "Heart", "Bonfire", "Bench"],
             "only chests and chips": ["Heart", "Bonfire", "Jar", "Bench"], "only the workbench": ["Chest", "Card", "Heart", "Bonfire", "Jar"], "only hearts and fire": ["Chest", "Card", "Jar", "Bench"]}
    jobs = [{"label": label, "chapter": chapter, "seed": seed, "attention": 50, "leaves": leaves} for label, leaves in kinds.items() for chapter in (1, 2, 4) for seed in range(1, n + 1)]
    runs = play(jobs, "errands")
    print(f"## What a player may do where nobody fights, {n} runs each (new account, notices 50 %, one life)\n")
    table(["done", "won chapter 1", "won chapter 2", "won chapter 4", "life at the end", "coins left"], [
        [label, *(won([run for run in some if run["Chapter"] == chapter]) for chapter in (1, 2, 4)), mean(run["MaxHp"] for run in some), mean(run["Coins"] for run in some)]
        for label, some in group(runs, lambda run: run["Label"]).items()])


def strength(n):
    steps = [(100, 100), (150, 100), (100, 150), (150, 150), (200, 200), (200, 300)]
    jobs = [{"label": f"{life:03} {hurt:03}", "chapter": chapter, "seed": seed, "attention": 70, "relive": True, "strength": {str(chapter): [life, hurt]}}
            for life, hurt in steps for chapter in CHAPTERS for seed in range(1, n + 1)]
    runs = play(jobs, "strength")
    print(f"## What if monsters were stronger: a new account, {n} runs each (notices 70 %, second life)\n")
    table(["life % and harm % of monsters", *CHAPTERS.values(), "minutes of a won run"], [
        [label, *(won([run for run in some if run["Chapter"] == chapter]) for chapter in CHAPTERS), mean(run["Frames"] / 1800 for run in some if run["Won"]) or "-"]
        for label, some in group(runs, lambda run: run["Label"]).items()])

    sets = {"as it is": {}, "a third more": {1: [100, 130], 2: [130, 160], 3: [130, 160], 4: [150, 200]}, "twice": {1: [120, 150], 2: [160, 220], 3: [160, 220], 4: [200, 300]},
            "three times": {1: [130, 200], 2: [200, 300], 3: [200, 300], 4: [250, 400]}}
    jobs = [{"label": label, "seed": seed, "attention": attention, "relive": True, "runs": 40, "strength": {str(chapter): value for chapter, value in kind.items()}}
            for label, kind in sets.items() for attention in (50, 70) for seed in range(1, n // 4 + 1)]
    careers = play(jobs, "strength_growth")
    print(f"## The same for careers that grow, {n // 4} each: the run in which a chapter is won for the first time\n")
    rows = []
    for (label, attention), some in group(careers, lambda career: (list(sets).index(career["Label"]), career["Attention"])).items():
        first = []
        for chapter in CHAPTERS:
            wins = [next((at + 1 for at, run in enumerate(career["Runs"]) if run["Chapter"] == chapter and run["Won"]), 99) for career in some]
            first.append("not in 40" if statistics.median(wins) == 99 else statistics.median(wins))
        rows.append([list(sets)[label], str(list(sets.values())[label]).strip("{}") or "-", PLAYERS[attention], *first])
    table(["", "chapter: life %, harm %", "player", *CHAPTERS.values()], rows)


PARTS = {"strength": (strength, 24), "chapters": (chapters, 60), "lengths": (lengths, 24), "agents": (agents, 24), "weapons": (weapons, 30), "bombs": (bombs, 16), "chips": (chips, 16), "difficulties": (difficulties, 40), "levels": (levels, 24), "growth": (growth, 8), "aims": (aims, 12), "month": (month, 3), "together": (together, 10), "errands": (errands, 60)}

if __name__ == "__main__":
    arguments = sys.argv[1:]
    if arguments == ["--help"]:
        print(__doc__)
        sys.exit()
    seeds = None
    if "--seeds" in arguments:
        at = arguments.index("--seeds")
        seeds, arguments = int(arguments[at + 1]), arguments[:at] + arguments[at + 2:]
    build()
    for part in arguments or PARTS:
        run, count = PARTS[part]
        run(seeds or count)
        sys.stdout.flush()
