import { Functions } from '../../src/config/functions';
import { MANY, type Values } from '../../src/config/growth';
import { Items, some } from '../../src/config/items';
import { Periods } from '../../src/config/periods';
import { Tuning } from '../../src/config/tuning';
import { assign } from '../../src/engine/assign';
import type { LianLuVo } from '../../src/growth/forge/tables';
import type { LifeStarChangeEvent } from '../../src/growth/lifeStars/LifeStarEvents';
import { SLOTS, starRulesBy } from '../../src/growth/lifeStars/rules';
import type { LifeStarLvVo, LifeStarVo } from '../../src/growth/lifeStars/tables';
import { periodOf } from '../activity/periods';
import { count, id, list, oneOf } from '../core/body';
import { type Feature, request, slice } from '../core/feature';
import { openingStage, requireOpen } from '../core/gates';
import { charge, costGoods, exchange, grant, sendTotal } from '../core/goods';
import type { Player, Push } from '../core/player';
import { Codes, Refusal } from '../core/refusal';
import { type Row, rows, tuned, tunedText } from '../core/tables';
import { sendWearer } from '../player/equipment';
import { type Hero, heroOf, lineUp } from '../player/heroes';
import { repeat } from '../player/training';

const starKinds = rows<Row<typeof LifeStarVo>>('wf_star');
export const starRules = starRulesBy(rows<Row<typeof LifeStarLvVo>>('wf_star_level', 'level', 'quality').find);
const ashes = rows<Row<typeof LianLuVo>>('forge', 'coding', 'quality');

/** Push that adds stars to those that the client knows, or replaces them. */
const STARS: Push<LifeStarChangeEvent> = 6009;

const Refusals = { bagFull: 100330 /* 命星背包满了，先… */, worn: 100331 /* 这位英雄已经戴着… */ } as const;

/** Ways to draw stars: what pays for them, how many come, and their grades. */
const draws: Record<number, { goods: string; stars: number; grades: number[] }> = {
  1: { goods: `item:${Items.starTicket}`, stars: 1, grades: [3, 4] },
  2: { goods: 'gold:-1', stars: 1, grades: [3, 4] },
  3: { goods: 'gold:-1', stars: 5, grades: [4, 5] },
};
const LOWER: Record<number, number> = { 3: 0.8, 4: 0.85 };

/** What differs between two stars of one kind. The rest is in their row. */
export interface LifeStar {
  id: number;
  itemId: number;
  lv: number;
  /** The hero who wears the star, and the star's slot on that hero. Both are 0 if nobody wears it. */
  belongPid: number;
  position: number;
}

const rowOf = ({ itemId }: Pick<LifeStar, 'itemId'>) => starKinds.find(itemId)!;

/** Every life star of a player, by its own id. */
export const lifeStars = slice('lifeStars', () => new Map<number, LifeStar>());

function starOf(player: Player, id: number): LifeStar {
  const star = lifeStars(player).get(id);
  if (!star) throw new Refusal(Codes.missing);
  return star;
}
const allStars = (player: Player): LifeStar[] => [...lifeStars(player).values()];
const wornBy = (player: Player, hero: number): LifeStar[] =>
  allStars(player).filter(({ belongPid }) => belongPid === hero);
const inBag = (player: Player): LifeStar[] => allStars(player).filter(({ belongPid }) => !belongPid);

const sendStar = (player: Player, star: LifeStar): void => player.pushLater(STARS, { ...star, num: 1 }, star.id);

function addStar(player: Player, itemId: number, more: Partial<LifeStar> = {}): void {
  const star = { id: player.world.nextId(), itemId, lv: 1, belongPid: 0, position: 0, ...more };
  lifeStars(player).set(star.id, star);
  sendStar(player, star);
}
function remove(player: Player, { id, itemId }: LifeStar): void {
  lifeStars(player).delete(id);
  sendTotal(player, { type: 'star', pid: id, itemId, number: 0 });
}

const free = { belongPid: 0, position: 0 };

/**
 * Puts a star into a hero's slot. A hero wears only one star of each kind, so another of that kind may only be
 * replaced. A replaced star goes into the bag.
 */
function wear(player: Player, star: LifeStar, hero: Hero, position: number): void {
  const { effect, type } = rowOf(star);
  if (!effect) throw new Refusal(Codes.malformed);
  const others = wornBy(player, hero.id).filter((one) => one !== star);
  if (others.some((other) => other.position !== position && rowOf(other).type === type))
    throw new Refusal(Refusals.worn);
  for (const other of others) if (other.position === position) assign(other, free);
  assign(star, { belongPid: hero.id, position });
}

const bestFirst = (a: LifeStar, b: LifeStar): number => rowOf(b).quality - rowOf(a).quality || b.lv - a.lv;

/**
 * Gives a hero the best star of each kind, from those that the hero wears and from the bag. A better star takes the
 * slot of the one that it replaces.
 */
function wearBest(player: Player, hero: Hero): number[] {
  const worn = wornBy(player, hero.id);
  const best = new Map<number, LifeStar>();
  // Among equally good stars, worn ones come first.
  for (const star of [...worn, ...inBag(player)].sort(bestFirst)) {
    const { type, effect } = rowOf(star);
    if (effect && !best.has(type)) best.set(type, star);
  }
  const chosen = [...best.values()].slice(0, SLOTS.length);
  const places = new Map<number, LifeStar>();
  const slotOfLike = (star: LifeStar) => worn.find((one) => rowOf(one).type === rowOf(star).type)?.position;
  for (const star of chosen) places.set(slotOfLike(star) ?? -star.id, star);
  const slots = SLOTS.filter((slot) => !places.has(slot));
  for (const [place, star] of [...places]) if (place < 0) places.set(slots.shift()!, star);
  for (const star of worn) assign(star, free);
  return SLOTS.map((position) => {
    const star = places.get(position);
    if (star) assign(star, { belongPid: hero.id, position });
    return star?.id ?? 0;
  });
}

/** Passes stars to the hero who takes another's place, as far as the slot and the kind are free there. */
function passOn(player: Player, from: Hero, to: Hero): void {
  for (const star of wornBy(player, from.id)) {
    const worn = wornBy(player, to.id);
    const fits = worn.every((one) => one.position !== star.position && rowOf(one).type !== rowOf(star).type);
    assign(star, fits ? { belongPid: to.id } : free);
    sendStar(player, star);
  }
}

function raise(player: Player, star: LifeStar): void {
  charge(player, starRules.level(star.lv, rowOf(star).quality));
  star.lv++;
}
/** The goods that were spent on a star's levels. */
const spentOn = (star: LifeStar): string[] =>
  Array.from({ length: star.lv - 1 }, (_, k) => costGoods(starRules.level(k + 1, rowOf(star).quality)));

/** Adds the values that a star gives its wearer. */
export const starGains = (sums: Values, star: Pick<LifeStar, 'itemId' | 'lv'>): Values =>
  starRules.gains(sums, rowOf(star), star);

/** Draws stars and returns their kinds. The screen shows them one by one. */
function draw(player: Player, type: number): number[] {
  const draw = draws[type];
  if (!draw) throw new Refusal(Codes.malformed);
  if (inBag(player).length + draw.stars > tuned(Tuning.roomForStars)) throw new Refusal(Refusals.bagFull);
  const { world } = player;
  const [lower, higher] = draw.grades;
  const drawn = Array.from({ length: draw.stars }, () => {
    const quality = world.random() < LOWER[lower] ? lower : higher;
    return world.pick(starKinds.all.filter((kind) => kind.quality === quality && kind.effect)).id;
  });
  const bonus = draw.stars > 1 ? periodOf(player.zone, Periods.lifeStars)?.effect1 : undefined;
  exchange(
    player,
    `[${draw.goods}:${bonus ?? tunedText(Tuning.starDraws[type - 1])}]`,
    some({ star_point: tuned(Tuning.starDrawPoints[type - 1]) }),
  );
  grant(player, drawn.map((itemId) => `[star:${itemId}:1]`).join(';'));
  return drawn;
}

/** Gifts for the first lesson: a star of each of the six kinds, and tickets to draw more. */
const FIRST_GIFTS = `${SLOTS.map((kind) => `[star:${300 + kind}:1]`).join(';')};${some({ starTicket: 3 })}`;
/** Campaign stages for each star that a neighbour wears. */
const STAGES_PER_STAR = 8;
/** Campaign stages after which a neighbour's stars have the next grade. */
const STAGES_PER_GRADE = 280;
const [FIRST_GRADE, LAST_GRADE] = [3, 6];

export const lifeStarsFeature = {
  requests: {
    LIFESTAR_ON: request({ starPid: id, heroPid: id, pose: oneOf(...SLOTS) }, (player, { starPid, heroPid, pose }) => {
      requireOpen(player, Functions.lifeStars);
      const star = starOf(player, starPid);
      const before = star.belongPid;
      wear(player, star, heroOf(player, heroPid), pose);
      for (const hero of new Set([before, heroPid])) sendWearer(player, hero);
    }),
    LIFESTAR_OFF: request({ starPid: id }, (player, { starPid }) => {
      const star = starOf(player, starPid);
      const { belongPid } = star;
      assign(star, free);
      sendWearer(player, belongPid);
    }),
    /** Raises a star by a number of levels, as far as the player can pay. The answer is its new level. */
    LIFESTAR_UPGRADE: request({ starPid: id, num: count }, (player, { starPid, num }) => {
      requireOpen(player, Functions.lifeStars);
      const star = starOf(player, starPid);
      repeat(Math.min(num, MANY), () => raise(player, star));
      sendWearer(player, star.belongPid);
      return star.lv;
    }),
    LIFESTAR_ASTROLOGY: request({ type: id }, (player, { type }) => {
      requireOpen(player, Functions.lifeStars);
      return draw(player, type);
    }),
    LIFESTAR_OFF_ALL: request({ starPids: list(id) }, (player, { starPids }) => {
      const stars = starPids.map((pid) => starOf(player, pid));
      const wearers = new Set(stars.map(({ belongPid }) => belongPid));
      for (const star of stars) assign(star, free);
      for (const hero of wearers) sendWearer(player, hero);
    }),
    /** Gives a hero the best stars. The answer is the stars in the six slots, 0 for an empty one. */
    LIFESTAR_ON_ALL: request({ heroPid: id }, (player, { heroPid }) => {
      requireOpen(player, Functions.lifeStars);
      const worn = wearBest(player, heroOf(player, heroPid));
      sendWearer(player, heroPid);
      return worn;
    }),
  },
  goods: {
    star: {
      exists: (itemId) => starKinds.find(itemId) !== undefined,
      isSingle: true,
      held: (player, itemId) => inBag(player).filter((star) => star.itemId === itemId).length,
      add(player, itemId, count) {
        for (let k = 0; k < count; k++) addStar(player, itemId);
        // Stars with the lowest level are taken first.
        const spare = count < 0 ? inBag(player).filter((star) => star.itemId === itemId) : [];
        for (const star of spare.sort((a, b) => a.lv - b.lv).slice(0, -count)) remove(player, star);
      },
    },
  },
  heroGains: (player, hero) => wornBy(player, hero.id).reduce<Values>(starGains, {}),
  heroProfile: (player, hero) => ({
    stars: wornBy(player, hero.id).map(({ itemId, lv }) => ({ starId: itemId, starLv: lv })),
  }),
  handsOver: passOn,
  heroGone(player, hero) {
    for (const star of wornBy(player, hero.id)) sendStar(player, Object.assign(star, free));
  },
  melts: {
    star: {
      fun: Functions.lifeStars,
      most: 12,
      worth(player, starPid, renews) {
        const star = starOf(player, starPid);
        if (star.belongPid) throw new Refusal(Codes.missing);
        const { reward = '' } = ashes.find('star', rowOf(star).quality) ?? {};
        return [...(renews ? [] : [reward]), ...spentOn(star)].join(';');
      },
      take: (player, starPid) => remove(player, starOf(player, starPid)),
      gradeOf: (player, starPid) => rowOf(starOf(player, starPid)).quality,
      renew: (player, starPid) => sendStar(player, Object.assign(starOf(player, starPid), { lv: 1 })),
    },
  },
  newRole: (player) => void grant(player, FIRST_GIFTS),
  /** Fills the slots of the first heroes, then those of the next ones. All stars have the same level. */
  dress(player) {
    const since = player.past - openingStage(Functions.lifeStars);
    if (since <= 0) return;
    const quality = Math.min(FIRST_GRADE + Math.floor(since / STAGES_PER_GRADE), LAST_GRADE);
    const ofGrade = starKinds.all.filter((kind) => kind.quality === quality && kind.effect);
    const places = lineUp(player).flatMap((hero) => SLOTS.map((position) => ({ belongPid: hero.id, position })));
    const lv = 1 + Math.floor(Math.sqrt(since));
    for (const place of places.slice(0, Math.ceil(since / STAGES_PER_STAR))) {
      addStar(player, ofGrade[place.position - 1].id, { ...place, lv });
    }
  },
  /** An empty list is sent too, as the client shows all stars that come after the first list as new. */
  entered: (player) =>
    player.push(
      STARS,
      allStars(player).map((star) => ({ ...star, num: 1 })),
    ),
} satisfies Feature;
