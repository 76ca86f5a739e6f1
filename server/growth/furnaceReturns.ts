/*
 * Works out what heroes and equipment return in the furnace, and removes or resets them
 * afterwards. The `worth` of each kind refuses things that must be kept, then lists the goods:
 * ashes if the thing is melted, and in both cases the cost of its growth, recomputed from its
 * current levels and the price tables. The requests in furnace.ts call `worth` first and `take` or
 * `renew` after the goods are granted. That order is needed, because the later two make no such
 * checks and the growth can't be read once it is reset. Forging shares `stepsOf`, `spentOn` and
 * `removePiece`.
 */
import { numbersIn } from '../../src/config/formats/entries';
import { Functions } from '../../src/config/functions';
import { sumTo } from '../../src/config/growth';
import { some } from '../../src/config/items';
import { upTo } from '../../src/engine/count';
import { STEPS_OF_LAYER } from '../../src/growth/awakening/rules';
import type { HeroAwakenSoarVo, HeroAwakenVo } from '../../src/growth/awakening/tables';
import { LAST_HERO_GRADE, LAST_PIECE_GRADE, MOST_IN_FIRE } from '../../src/growth/forge/rules';
import type { LianLuVo } from '../../src/growth/forge/tables';
import { SOCKETS } from '../../src/player/equip/rules';
import type { EquipjewelVo, EquipReiningVo, EquipStarVo, EquipUpVo } from '../../src/player/equip/tables';
import { LAST_LEAD } from '../../src/player/hero/rules';
import type { AvancedConsumeVo, RefiningVo, StarConsumeVo, UpVo } from '../../src/player/hero/tables';
import type { Feature } from '../core/feature';
import { readGoods, sendTotal, writeGoods } from '../core/goods';
import type { Player } from '../core/player';
import { Codes, Refusal } from '../core/refusal';
import { type Row, rows } from '../core/tables';
import { type Hero, heroOf, heroRowOf, removeHero, sendHero, stonesIn } from '../player/heroes';
import { equipment, type Piece, pieceOf, pieceRowOf, sendPiece } from '../player/pieces';

// What the furnace gives back for heroes and equipment: their ashes, and what was spent on their growth.

const ashes = rows<Row<typeof LianLuVo>>('forge');
const levels = rows<Row<typeof UpVo>>('hero_level_exp', 'level', 'quality');
const advances = rows<Row<typeof AvancedConsumeVo>>('hero_evolve_consume', 'level', 'quality');
const training = rows<Row<typeof RefiningVo>>('hero_exe_formula');
const starSteps = rows<Row<typeof StarConsumeVo>>('hero_star_consume', 'level');
const awakening = rows<Row<typeof HeroAwakenVo>>('hero_awaken', 'hero_job', 'level');
const soaring = rows<Row<typeof HeroAwakenSoarVo>>('hero_soar', 'quality', 'level');
/**
 * One row holds for all levels of a type and quality. The level comes in through `spentOn`, unlike
 * the hero tables above that are keyed by level.
 */
const enhancing = rows<Row<typeof EquipUpVo>>('equip_level', 'type', 'quality');
const refining = rows<Row<typeof EquipReiningVo>>('equip_refine', 'type', 'quality');
const gems = rows<Row<typeof EquipjewelVo>>('equip_gem', 'gem');
const pieceStars = rows<Row<typeof EquipStarVo>>('equip_star', 'type', 'quality', 'stage');

/** The first thing that a price names. */
const firstGoods = (price = ''): string => writeGoods(readGoods(price).slice(0, 1));
/**
 * Zero times gives an empty string, which `joined` then drops.
 */
const allGoods = (price = '', times = 1): string => (times ? writeGoods(readGoods(price, times)) : '');
/**
 * Dropping empty parts keeps stray semicolons out, and lets a thing without growth come out as an
 * empty string. WAR_FORGECHSH relies on that to refuse a renewal that would return nothing.
 */
export const joined = (parts: string[]): string => parts.filter(Boolean).join(';');

/** The soul that the furnace gives for a hero of a grade. */
const soulOf = (quality: number): string =>
  firstGoods(ashes.all.findLast((row) => row.coding === 'hero' && row.quality === quality)?.reward);

/**
 * Rebuilds the cost step by step, since the hero stores only levels and counts. Advances and
 * ordinary awakening steps return just the first goods of their price, while training returns all
 * of them. An awakening level that divides evenly by STEPS_OF_LAYER is repaid in the hero's own
 * `awaken` item instead.
 */
function inHero(hero: Hero): string {
  const { quality = 0, hero_job = 0, awaken, eat_quality = '' } = heroRowOf(hero);
  // For a hero who was used up by an advance, the furnace gives a soul. It is that of the lowest grade which the
  // advance accepts. Otherwise melting would give back more than was spent. Most advances use up no hero.
  const soul = soulOf(Number(eat_quality[0]));
  // Only the kind of stone is taken from this row. Its count is replaced by `stonesIn(hero)`.
  const [stone] = readGoods(starSteps.find(1)!.consume);
  // The order must match rows 1 to 4 of the training table, because the position plus one is used
  // as the row's key.
  const trained = [hero.atkLtCnt, hero.defLtCnt, hero.mdefLtCnt, hero.hpLtCnt];
  const soars = upTo(hero.soarLv).map((level) => soaring.find(quality, level)!);
  return joined([
    stonesIn(hero) ? writeGoods([{ ...stone, count: stonesIn(hero) }]) : '',
    ...upTo(hero.stages).flatMap((stage) => {
      const { consume, consume_card } = advances.find(stage, quality)!;
      return [firstGoods(consume), consume_card ? soul : ''];
    }),
    ...upTo(hero.awakenLv).map((level) => {
      const { level_cost, layer_cost } = awakening.find(hero_job, level)!;
      return level % STEPS_OF_LAYER ? firstGoods(level_cost) : `[item:${awaken}:${layer_cost}]`;
    }),
    ...trained.map((count, k) => allGoods(training.find(k + 1)?.consume, count)),
    ...upTo(hero.level - 1).map((level) => some({ hero_exp: levels.find(level, quality)!.exp })),
    ...soars.map((soar) => `[item:${awaken}:${soar.cost_hero_awaken}];[hero:${hero.heroId}:${soar.cost_hero}]`),
  ]);
}

/** What was spent on a piece, by kind of growth: the price of one step, and the level. */
export function stepsOf(piece: Piece) {
  const { type = 0, quality = 0, stage = 0 } = pieceRowOf(piece);
  const star = pieceStars.find(type, quality, stage);
  // Indexed by socket. `inherit` writes a '0' in front of the gem levels, so in '0;3;2;0;0' the
  // first gem has level 3 and stands at index 1.
  const cut = numbersIn(piece.jewels);
  return {
    enhance: { price: firstGoods(enhancing.find(type, quality)?.cost), level: piece.enhanceLv },
    refine: { price: firstGoods(refining.find(type, quality)?.cost), level: piece.refiningLv },
    gems: SOCKETS.map((socket) => ({ price: firstGoods(gems.find(socket)?.cost), level: cut[socket] })),
    stars: { price: joined([firstGoods(star?.cost2), firstGoods(star?.cost)]), level: piece.startLv },
  };
}
/**
 * The price counts `sumTo(level)` times, not `level` times. `passed` in forging.ts uses the same
 * sum, so the two must change together or passing growth on would no longer match melting.
 */
export const spentOn = ({ price, level }: { price: string; level: number }): string =>
  level ? allGoods(price, sumTo(level)) : '';

function inPiece(piece: Piece): string {
  const { enhance, refine, gems, stars } = stepsOf(piece);
  return joined([...gems, enhance, refine, stars].map(spentOn));
}

/**
 * Refuses heroes in the line-up, heroes with `defCity` set, leads, and grades above the last one
 * that the fire takes. It is called from `worth` alone, so `take` and `renew` depend on `worth`
 * having run.
 */
function heroToMelt(player: Player, pid: number): Hero {
  const hero = heroOf(player, pid);
  const isKept =
    hero.teamPos > 0 || hero.defCity > 0 || hero.heroId <= LAST_LEAD || heroRowOf(hero).quality > LAST_HERO_GRADE;
  if (isKept) throw new Refusal(Codes.missing);
  return hero;
}
function pieceToMelt(player: Player, pid: number): Piece {
  const piece = pieceOf(player, pid);
  // Worn pieces are refused here, so neither melting nor renewing has to update a wearer.
  if (piece.belongPid || pieceRowOf(piece).quality > LAST_PIECE_GRADE) throw new Refusal(Codes.missing);
  return piece;
}

/**
 * Doesn't look at `belongPid`: callers must have refused worn pieces already. The total of 0 tells
 * the client that the piece is gone.
 */
export function removePiece(player: Player, piece: Piece): void {
  equipment(player).delete(piece.id);
  sendTotal(player, { type: 'equip', pid: piece.id, itemId: piece.itemId, number: 0 });
}

/**
 * Together with `untrained`, this must reset every field that `inHero` repays. A field left out
 * would keep its growth, and its cost could be collected again with each renewal.
 */
const raw = { level: 1, stages: 0, star: 0, starExp: 0, awakenLv: 0, soarLv: 0 };
const untrained = { atkLtCnt: 0, defLtCnt: 0, mdefLtCnt: 0, hpLtCnt: 0 };

export const furnaceReturnsFeature = {
  melts: {
    hero: {
      fun: Functions.furnace,
      most: MOST_IN_FIRE,
      worth(player, pid, renews) {
        const hero = heroToMelt(player, pid);
        // A renewed hero stays with the player, so the soul is paid only for melting.
        return joined([renews ? '' : soulOf(heroRowOf(hero).quality), inHero(hero)]);
      },
      take: (player, pid) => removeHero(player, heroOf(player, pid)),
      gradeOf: (player, pid) => heroRowOf(heroOf(player, pid)).quality,
      // Changes the stored hero in place, and `Object.assign` returns that same object to be sent.
      renew: (player, pid) => sendHero(player, Object.assign(heroOf(player, pid), raw, untrained)),
    },
    equip: {
      fun: Functions.furnace,
      most: MOST_IN_FIRE,
      worth(player, pid, renews) {
        const piece = pieceToMelt(player, pid);
        const { quality, stage } = pieceRowOf(piece);
        // Ashes of equipment depend on the stage as well as the grade, and the last matching row
        // counts. If none matches, the piece still returns the cost of its growth.
        const ash = ashes.all.findLast(
          (row) => row.coding === 'equip' && row.quality === quality && row.value === stage,
        );
        return joined([renews ? '' : firstGoods(ash?.reward), inPiece(piece)]);
      },
      take: (player, pid) => removePiece(player, pieceOf(player, pid)),
      gradeOf: (player, pid) => pieceRowOf(pieceOf(player, pid)).quality,
      // Clears the same four kinds of growth that `stepsOf` reads. The jewels keep their five
      // entries, so the sockets can still be read by index.
      renew: (player, pid) =>
        sendPiece(
          player,
          Object.assign(pieceOf(player, pid), { enhanceLv: 0, refiningLv: 0, startLv: 0, jewels: '0;0;0;0;0' }),
        ),
    },
  },
} satisfies Feature;
