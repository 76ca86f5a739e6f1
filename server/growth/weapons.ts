import { Functions } from '../../src/config/functions';
import { add, addAll, type Values } from '../../src/config/growth';
import { some } from '../../src/config/items';
import { Tuning } from '../../src/config/tuning';
import { LAST_ENHANCING, LAST_REFINING, type Track, weaponCostsBy } from '../../src/growth/weapons/rules';
import type { ArmsLevelVo, ShenBingVo } from '../../src/growth/weapons/tables';
import { Rankings } from '../../src/modes/rankings/rules';
import { id } from '../core/body';
import { type Feature, request, slice } from '../core/feature';
import { requireOpen } from '../core/gates';
import { charge, grant, pay } from '../core/goods';
import type { Player } from '../core/player';
import { Codes, Refusal } from '../core/refusal';
import { type Row, rows, tuned } from '../core/tables';
import { sendLineUp } from '../player/heroes';
import { fightingOf, shareOf } from '../player/strength';

type Weapon = Row<typeof ShenBingVo>;
type Level = Row<typeof ArmsLevelVo>;

const weapons = rows<Weapon>('wf_arms');
const levels = rows<Level>('wf_arms_level', 'level', 'quality');

export const costOf = weaponCostsBy({ levels: levels.find, mostStars: () => tuned(Tuning.weaponStars) });

/** Levels of a weapon's three kinds of growth. All begin at 1 when the weapon wakes. */
export type Growth = Record<Track, number>;

/** The values of a weapon, as its window shows them. */
function worthOf(weapon: Weapon, { enhance, refine, star }: Growth): Values {
  const at = (level: number) => levels.find(level, weapon.quality);
  const sums: Values = {};
  for (const gain of [weapon.effect, at(enhance)?.str_effect, at(star)?.star_effect]) add(sums, gain);
  const percents: Values = {};
  add(percents, at(refine)?.ref_effect);
  for (const key in sums) sums[key] = Math.floor(sums[key] * (1 + (percents[`${key}_percent`] ?? 0) / 10000));
  add(sums, weapon.special_effect);
  return sums;
}

/** The values of all weapons together. */
function sumsOf(awake: Map<number, Growth>): Values {
  const sums: Values = {};
  for (const [weapon, growth] of awake) addAll(sums, worthOf(weapons.find(weapon)!, growth));
  return sums;
}
/** What weapons add to each hero of the line-up. */
export const weaponGains = (awake: Map<number, Growth>): Values => shareOf(sumsOf(awake));

/** The campaign stage at which neighbours have found the first seal of the expedition. */
const FIRST_SEAL_AT = 82;
/** Campaign stages for each further seal that a neighbour finds. */
const STAGES_PER_SEAL = 55;
function grownBy(stage: number): Map<number, Growth> {
  const count = Math.max(0, Math.ceil((stage - FIRST_SEAL_AT) / STAGES_PER_SEAL));
  return new Map(
    weapons.all.slice(0, count).map((weapon, k) => {
      const by = (pace: number, most: number) =>
        Math.min(most, 1 + Math.floor((stage - FIRST_SEAL_AT - k * STAGES_PER_SEAL) / pace));
      return [
        weapon.id,
        { enhance: by(35, LAST_ENHANCING), refine: by(60, LAST_REFINING), star: by(150, tuned(Tuning.weaponStars)) },
      ];
    }),
  );
}

/** Levels of the weapons that are awake, by the weapon's id. */
export const weaponsOf = slice('weapons', ({ past }: Player) => grownBy(past));

/** What a veteran has left: seals for stars, some for weapons that still sleep, and materials for growth. */
const LEFTOVERS = some({
  firstSeal: 3,
  'item:903': 2,
  'item:910': 1,
  'item:915': 1,
  'chip:600907': 45,
  'chip:600922': 8,
  weaponIron: 600,
  weaponFluid: 160,
  weaponHeart: 40,
  weaponSoul: 12,
});

function wake(player: Player, id: number): void {
  const weapon = weapons.find(id);
  if (!weapon || weaponsOf(player).has(id)) throw new Refusal(Codes.missing);
  pay(player, weapon.activation);
  weaponsOf(player).set(id, { enhance: 1, refine: 1, star: 1 });
}

/** Takes one step of growth with a weapon. The answer is its new level. */
const grow = (track: Track, fun: number = Functions.weapons) =>
  request({ id }, (player, body) => {
    requireOpen(player, Functions.weapons);
    requireOpen(player, fun);
    const growth = weaponsOf(player).get(body.id);
    if (!growth) throw new Refusal(Codes.missing);
    charge(player, costOf(weapons.find(body.id)!, track, growth[track]));
    growth[track]++;
    sendLineUp(player);
    return growth[track];
  });

export const weaponsFeature = {
  newRole: (player) => void grant(player, some({ firstSeal: 1 })),
  dress: (player) => void (player.past > FIRST_SEAL_AT && grant(player, LEFTOVERS)),
  lineUpGains: (player) => weaponGains(weaponsOf(player)),
  boards: { [Rankings.weapons]: (player) => fightingOf(sumsOf(weaponsOf(player))) },
  profile: (player) => ({
    armsInfos: [...weaponsOf(player)].map(([armsid, { enhance, refine, star }]) => ({
      armsid,
      enhanceLv: enhance,
      refiningLv: refine,
      starLv: star,
    })),
  }),
  requests: {
    /** Weapons that are awake, and their levels by id. */
    WAR_SHENBING: request({}, (player) => {
      const all = [...weaponsOf(player)];
      const of = (track: Track) => Object.fromEntries(all.map(([weapon, growth]) => [weapon, growth[track]]));
      return {
        activeSet: all.map(([weapon]) => weapon),
        enhanceInfo: of('enhance'),
        refiningInfo: of('refine'),
        starInfo: of('star'),
      };
    }),
    /** Wakes a weapon. */
    WAR_SHENBINGJIHUO: request({ id }, (player, { id }) => {
      requireOpen(player, Functions.weapons);
      wake(player, id);
      sendLineUp(player);
    }),
    WAR_SHENBINGQIANH: grow('enhance'),
    WAR_SHENBINGJINGL: grow('refine'),
    WAR_SHENBINGSTAR: grow('star', Functions.weaponStars),
  },
} satisfies Feature;
