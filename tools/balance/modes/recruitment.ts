import { type Odds, odds } from '../../../content/recruitment';
import { transient } from '../../../server/core/feature';
import { rows, tunedText } from '../../../server/core/tables';
import { Functions } from '../../../src/config/functions';
import { some } from '../../../src/config/items';
import type { RowOf } from '../../../src/config/loading/table';
import { Tuning } from '../../../src/config/tuning';
import type { UnitVo } from '../../../src/player/hero/UnitVo';
import type { Mode } from '../parts';
import type { Walker } from '../walker';

const heroRows = rows<RowOf<typeof UnitVo>>('hero_list');

const draws = {
  normal: { pool: 'recruit_gold', token: some({ normalToken: 1 }), odds: odds[1] },
  high: { pool: 'recruit_vip', token: some({ highToken: 1 }), odds: odds[3] },
} as const;
type Kind = keyof typeof draws;

/** For each grade, the share of the next hero that has come by now. `drawn` counts all heroes. */
const state = transient((_walker: Walker) => ({ shares: new Map<string, number>(), drawn: 0 }));

/** Draws without chance: each grade comes as often as its odds say, and its heroes come one after the other. */
function draw(walker: Walker, kind: Kind): void {
  const { pool, odds }: { pool: 'recruit_gold' | 'recruit_vip'; odds: Odds } = draws[kind];
  const { shares } = state(walker);
  walker.recruits++;
  for (const [grade, chance] of Object.entries(odds.chances)) {
    const name = kind + grade;
    const share = (shares.get(name) ?? 0) + chance / 100;
    shares.set(name, share % 1);
    if (share < 1) continue;
    const all = heroRows.all.filter((hero) => hero[pool] === 1 && hero.quality === Number(grade));
    walker.receive(`[hero:${all[(state(walker).drawn++ * 5) % all.length].id}:1]`);
  }
}

/** Spends all tokens and half of the gold on draws. */
export default {
  fun: Functions.recruitment,
  day(walker) {
    const { bag } = walker;
    while (bag.pay(draws.normal.token)) draw(walker, 'normal');
    while (bag.pay(draws.high.token)) draw(walker, 'high');
    const budget = bag.count('gold') / 2;
    while (bag.count('gold') > budget && bag.pay(tunedText(Tuning.highRecruits[0]))) draw(walker, 'high');
  },
} satisfies Mode;
