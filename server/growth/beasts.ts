import type { BeastSkill } from '../../content/tables/saintbeast_skill';
import { Functions } from '../../src/config/functions';
import { aboveLordLevel, add, type Cost, type Values } from '../../src/config/growth';
import { some } from '../../src/config/items';
import { Tuning } from '../../src/config/tuning';
import { assign } from '../../src/engine/assign';
import type { ShengShTuiEvent } from '../../src/growth/beasts/MainSkillEvents';
import {
  BEASTS,
  BOOK,
  BOOK_BAG,
  beastGate,
  FULL_LEVEL,
  LEVELS_PER_SKILL,
  PLACES,
  waits,
} from '../../src/growth/beasts/rules';
import type { ShengShLvSkillVo, ShengShVo } from '../../src/growth/beasts/tables';
import type { Caster } from '../battle/team';
import { id, oneOf } from '../core/body';
import { type Feature, request, slice } from '../core/feature';
import { isOpen, requireOpen } from '../core/gates';
import { charge, grant, sendTotal } from '../core/goods';
import type { Player, Push } from '../core/player';
import { Codes, Refusal } from '../core/refusal';
import { type Row, rows, tuned } from '../core/tables';
import { sendLineUp } from '../player/heroes';
import { shareOf } from '../player/strength';

/** Skills of beasts and of books. The skill that a beast is born with has the beast's id. */
const beastSkills = rows<BeastSkill>('saintbeast_skill', 'skill_id');
const levels = rows<Row<typeof ShengShVo>>('saintbeast_level');
const beastLevels = rows<Row<typeof ShengShLvSkillVo>>('saintbeast_skill_level', 'skill_id', 'level');

/** Push that adds books to those that the client knows. */
const BOOKS: Push<ShengShTuiEvent> = 6026;
/** Where books come from, for the bag: hunting. */
const SOURCE = '107,1';

interface Beast {
  level: number;
  /** Training towards the next level, in hundredths of a percent. */
  sch: number;
  /** Level of the beast's own skill. */
  skill: number;
}

interface Book {
  id: number;
  itemId: number;
  /** The beast that wears the book, and the book's place on that beast. Both are 0 if no beast wears it. */
  beast: number;
  place: number;
}

/** How far the beasts of a neighbour are at that stage. */
function raisedBy(stage: number): Beast {
  const level = Math.max(1, Math.round(stage / 30));
  return { level, sch: 0, skill: Math.ceil(level / LEVELS_PER_SKILL) };
}

const saved = slice('beasts', ({ past }: Player) => ({
  beasts: Object.fromEntries(BEASTS.map((beast) => [beast, raisedBy(past)])) as Record<number, Beast>,
  /** The beasts in the order of their buttons in fights. */
  order: [...BEASTS],
  books: new Map<number, Book>(),
}));

function state(player: Player): ReturnType<typeof saved> {
  const record = saved(player);
  // The game may have new beasts since it was saved.
  for (const beast of BEASTS.filter((one) => !record.beasts[one])) {
    record.beasts[beast] = raisedBy(player.past);
    record.order.push(beast);
  }
  return record;
}

export const beastsOf = (player: Player) => state(player).beasts;
const openBeasts = (player: Player): number[] => BEASTS.filter((beast) => isOpen(player, beastGate(beast)));

/** The beasts in the order of their buttons. The places of beasts that aren't open yet are undefined. */
export const castersOf = (player: Player): (Caster | undefined)[] =>
  state(player).order.map((id) =>
    isOpen(player, beastGate(id)) ? { id, level: beastsOf(player)[id].skill } : undefined,
  );

/** What beasts of these levels and the books that they wear add to each hero of the line-up. */
export function beastGains(beasts: readonly number[], books: readonly number[]): Values {
  const sums: Values = {};
  for (const level of beasts) {
    const { att, hit, crt, fury_base } = levels.find(level) ?? {};
    for (const effect of [att, hit, crt, fury_base]) add(sums, effect);
  }
  for (const book of books) add(sums, beastSkills.find(book)!.effect);
  return shareOf(sums);
}

/** The price of a training, and the progress that it brings. `lord` is the player's level. */
export function trainingCost(beast: Pick<Beast, 'level' | 'skill'>, lord: number): Cost & { gain?: number } {
  const row = levels.find(beast.level);
  if (!row || waits(beast) || beast.level >= tuned(Tuning.lastBeastLevel)) return {};
  return row.player_level < lord ? { price: row.consume, gain: row.exp_percent } : aboveLordLevel;
}
/** The price of the next level of a beast's own skill. */
export const learningCost = (ownSkill: number, beast: Pick<Beast, 'level' | 'skill'>): Cost =>
  waits(beast) ? { price: beastLevels.find(ownSkill, beast.skill)?.price } : {};

function requireBeast(player: Player, beast: number): Beast {
  requireOpen(player, beastGate(beast));
  return beastsOf(player)[beast];
}
function bookOf(player: Player, bookId: number): Book {
  const book = state(player).books.get(bookId);
  if (!book) throw new Refusal(Codes.missing);
  return book;
}
const booksOf = (player: Player): Book[] => [...state(player).books.values()];
const wornBy = (player: Player, beast: number): Book[] => booksOf(player).filter((book) => book.beast === beast);

/** The place of a book on a beast; 0 if the book doesn't fit this beast. */
export function bookPlace(itemId: number, beast: number): number {
  const { beast_id = '', skill_place = '' } = beastSkills.find(itemId)!;
  return Number(skill_place.split(';')[beast_id.split(';').indexOf(String(beast))] ?? 0);
}

/** The worn books in the client's format: by place, the book's id and its row. */
const mapOf = (player: Player, beast: number): Record<number, Record<number, number>> =>
  Object.fromEntries(wornBy(player, beast).map(({ id, itemId, place }) => [place, { [id]: itemId }]));

function takeOff(book: Book): void {
  assign(book, { beast: 0, place: 0 });
}
function wear(player: Player, book: Book, beast: number): void {
  const place = bookPlace(book.itemId, beast);
  for (const other of wornBy(player, beast)) if (other.place === place) takeOff(other);
  assign(book, { beast, place });
}

/** Whether a book is better than another: it adds more, or has a higher grade. */
function isBetter(book: Book, than: Book): boolean {
  const [own, other] = [book, than].map(({ itemId }) => beastSkills.find(itemId)!);
  const gainOf = ({ effect }: BeastSkill) => Number(/:(\d+)/.exec(effect ?? '')?.[1] ?? 0);
  return (gainOf(own) - gainOf(other) || own.quality - other.quality) > 0;
}

/**
 * Gives a beast the best books for its places, from its own and from free ones. Returns the places that have changed.
 */
function wearBest(player: Player, beast: number): number[] {
  const { level } = beastsOf(player)[beast];
  return PLACES.filter((place) => {
    const fitting = booksOf(player).filter(
      (book) =>
        (!book.beast || book.beast === beast) &&
        bookPlace(book.itemId, beast) === place &&
        beastSkills.find(book.itemId)!.beast_level <= level,
    );
    const worn = fitting.find((book) => book.beast);
    const best = fitting.reduce<Book | undefined>((best, book) => (best && !isBetter(book, best) ? best : book), worn);
    if (!best || best === worn) return false;
    wear(player, best, beast);
    return true;
  });
}

function train(player: Player, beast: Beast): void {
  const cost = trainingCost(beast, player.level);
  charge(player, cost);
  beast.sch += cost.gain!;
  if (beast.sch < FULL_LEVEL) return;
  beast.sch -= FULL_LEVEL;
  beast.level++;
}

function teach(player: Player, number: number, beast: Beast): void {
  charge(player, learningCost(number, beast));
  beast.skill++;
}

function addBook(player: Player, itemId: number): Book {
  const book = { id: player.world.nextId(), itemId, beast: 0, place: 0 };
  state(player).books.set(book.id, book);
  sendTotal(player, { type: 'b_skill', pid: book.id, itemId, number: 1 });
  player.pushLater(BOOKS, recordOf(book), book.id);
  return book;
}
function removeBook(player: Player, { id, itemId }: Book): void {
  state(player).books.delete(id);
  sendTotal(player, { type: 'b_skill', pid: id, itemId, number: 0 });
}
const recordOf = ({ id, itemId }: Book) => {
  return { bagType: BOOK_BAG, id, pid: id, propId: itemId, itemId, num: 1, guide: SOURCE };
};

const beastNumber = oneOf(...BEASTS);

/** Gifts for the first lessons: materials, and a book for each of the first places. */
const FIRST_GIFTS = some({
  lord_points: 80,
  beastWord: 6,
  'b_skill:113': 1,
  'b_skill:123': 1,
  'b_skill:133': 1,
  'b_skill:143': 1,
});
export const beastsFeature = {
  requests: {
    WAR_SHENGSHOUCHAX: request({}, (player) => ({
      levelMap: Object.fromEntries(openBeasts(player).map((beast) => [beast, beastsOf(player)[beast]])),
      skillMap: Object.fromEntries(openBeasts(player).map((beast) => [beast, mapOf(player, beast)])),
      skillList: state(player).order,
    })),
    /** Puts a book on a beast. Another beast may have worn it. */
    WAR_SHENGSHOUSINGLE: request({ type: beastNumber, pid: id }, (player, { type, pid }) => {
      const { level } = requireBeast(player, type);
      const book = bookOf(player, pid);
      if (!bookPlace(book.itemId, type)) throw new Refusal(Codes.malformed);
      if (beastSkills.find(book.itemId)!.beast_level > level) throw new Refusal(Codes.beastTooYoung);
      wear(player, book, type);
      sendLineUp(player);
    }),
    /** Takes all books off. The answer is the places where they were. */
    WAR_SHENGSHOUYJXZ: request({ value: beastNumber }, (player, { value: beast }) => {
      const worn = wornBy(player, beast);
      const places = worn.map(({ place }) => place);
      worn.forEach(takeOff);
      sendLineUp(player);
      return places;
    }),
    WAR_SHENGSHOUALL: request({ value: beastNumber }, (player, { value: beast }) => {
      requireBeast(player, beast);
      const location = wearBest(player, beast);
      sendLineUp(player);
      return { ...mapOf(player, beast), location };
    }),
    /** Exchanges the buttons of two beasts. `ll` is a place, from 1 on. */
    WAR_SHENGSHOUFENJ: request({ lo: beastNumber, ll: beastNumber }, (player, { lo, ll }) => {
      const { order } = state(player);
      const other = order[ll - 1];
      for (const beast of [lo, other]) requireBeast(player, beast);
      order[order.indexOf(lo)] = other;
      order[ll - 1] = lo;
    }),
    /** Trains a beast (1), or its own skill (2). */
    WAR_SHENGSHOULEVEL: request({ type: beastNumber, updateType: id }, (player, { type, updateType }) => {
      const beast = requireBeast(player, type);
      if (updateType === BOOK) teach(player, type, beast);
      else train(player, beast);
      sendLineUp(player);
      return { level: beast.level, sch: beast.sch };
    }),
    WAR_MAINSKILLOFF: request({ type: beastNumber, pid: id }, (player, { type, pid }) => {
      const book = bookOf(player, pid);
      if (book.beast !== type) throw new Refusal(Codes.missing);
      takeOff(book);
      sendLineUp(player);
    }),
  },
  goods: {
    b_skill: {
      exists: (itemId) => beastSkills.find(itemId)?.skill_type === BOOK,
      isSingle: true,
      // Books can't be a price here: the request has to say which ones it takes.
      held: () => 0,
      add(player, itemId, count) {
        for (let k = 0; k < count; k++) addBook(player, itemId);
      },
    },
  },
  melts: {
    b_skill: {
      fun: Functions.lordSkills,
      most: 12,
      worth(player, bookId) {
        const book = bookOf(player, bookId);
        if (book.beast) throw new Refusal(Codes.missing);
        return beastSkills.find(book.itemId)!.decomposition;
      },
      take: (player, bookId) => removeBook(player, bookOf(player, bookId)),
    },
  },
  lineUpGains: (player) =>
    beastGains(
      openBeasts(player).map((beast) => beastsOf(player)[beast].level),
      booksOf(player).flatMap(({ beast, itemId }) => (beast ? [itemId] : [])),
    ),
  profile: (player) => ({
    holyBeastSkill: Object.fromEntries(
      openBeasts(player).map((beast) => {
        const { level, skill } = beastsOf(player)[beast];
        const worn = wornBy(player, beast);
        return [
          beast,
          [[level], [skill], PLACES.map((place) => worn.find((book) => book.place === place)?.itemId ?? 0)],
        ];
      }),
    ),
  }),
  newRole: (player) => void grant(player, FIRST_GIFTS),
  /** Gives every beast the best books that it can wear. Books that were worn before go into the bag. */
  dress(player) {
    const left = Math.ceil(player.past / 8);
    grant(player, some({ lord_points: left, beastWord: left }));
    for (const beast of openBeasts(player)) {
      const { level } = beastsOf(player)[beast];
      for (const place of PLACES) {
        const read = beastSkills.all.filter(
          (row) => row.beast_level <= level && bookPlace(row.skill_id, beast) === place,
        );
        const [best, ...others] = read.slice(-2).reverse();
        wear(player, addBook(player, best.skill_id), beast);
        for (const { skill_id } of others) addBook(player, skill_id);
      }
    }
  },
  entered: (player) => player.push(BOOKS, booksOf(player).map(recordOf)),
} satisfies Feature;
