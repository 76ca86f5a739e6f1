import { levelFor, strengthOf } from './campaign';
import { stages } from './equipList';
import { upTo } from './heroGrowth';
import { people } from './heroRoster';
import { squad } from './monsters';

// Opponents in the secret realm. The map shows the first entry of a group, so the leader stands there.

const FIRST = 1_000_000;
const COUNTRIES = 3;
const GUARDS = 4;
const BEASTS = 30;
const BOSSES = 20;
/** Shares of a stage's power. Heroes keep their wounds, so all opponents together need most of the player's power. */
const shares = { general: 1 / 6, guard: 0.2, city: 0.3, exit: 0.4, summoned: 0.6 };

/** The stage of the campaign that has the same strength as a stage of the realm. */
export const metAt = (tier: number): number => 90 + (tier - 1) * 115;

type Squad = ReturnType<typeof squad>;
function leaderFirst({ group, monsters }: Squad): Squad {
  const leader = monsters.at(-1)!.id;
  const entries = group.group_config!.split(';');
  const [first, ...others] = [entries.find((entry) => entry.endsWith(`,${leader}]`))!, ...entries];
  return {
    group: { ...group, group_config: [first, ...others.filter((entry) => entry !== first)].join(';') },
    monsters,
  };
}

/** A hero of the country as an opponent. Later stages have heroes of higher grade. */
function personOf(country: number, tier: number, more: number): number {
  const all = people.filter((person) => person.country === country);
  return all[Math.floor(((tier - 1 + more) * all.length) / (stages.length + 1)) % all.length].id;
}

const idOf = (tier: number, nth: number): number => FIRST + tier * 100 + nth;
const [CITIES, IN_THE_WAY, EXIT, SUMMONED] = [10, 20, 30, 31];

function foesOf(tier: number): Squad[] {
  const one = (nth: number, share: number, leader: number, followers: number[] = []) =>
    leaderFirst(
      squad({
        id: idOf(tier, nth),
        level: levelFor(metAt(tier)),
        fighting: strengthOf(metAt(tier)) * share,
        quality: Math.min(3 + Math.floor(tier / 2), 7),
        followers,
        leader,
        ...(!followers.length && { share: 1 }),
      }),
    );
  const beasts = (nth: number, count: number) => upTo(count).map((k) => ((tier * 7 + nth * 5 + k * 3) % BEASTS) + 1);
  const bossOf = (nth: number) => 101 + ((tier * 2 + nth) % BOSSES);
  return [
    ...upTo(COUNTRIES).map((k) => one(k, shares.general, personOf(k, tier, 0))),
    ...upTo(COUNTRIES).map((k) => one(CITIES + k, shares.city, personOf(k, tier, 0.5), beasts(k, 3))),
    ...upTo(GUARDS).map((k) => one(IN_THE_WAY + k, shares.guard, beasts(k + 9, 1)[0], beasts(k, 2))),
    one(EXIT, shares.exit, bossOf(0), beasts(2, 3)),
    one(SUMMONED, shares.summoned, bossOf(1), beasts(4, 3)),
  ];
}
export const realmFoes = stages.flatMap(foesOf);

const all = (tier: number, from: number, count: number): string =>
  upTo(count)
    .map((k) => idOf(tier, from + k))
    .join(';');
/** Groups of a stage, by the column in which they stand. */
export const foesAt = (tier: number) => ({
  wj_monster: all(tier, 0, COUNTRIES),
  city_monster: all(tier, CITIES, COUNTRIES),
  monster_monster: all(tier, IN_THE_WAY, GUARDS),
  boss_monster: idOf(tier, EXIT),
  summon_monster: idOf(tier, SUMMONED),
});
