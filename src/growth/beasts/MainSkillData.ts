import { type Attribute, addAtt1, getAttributesArray } from '../../config/formats/attributes';
import { entriesOf } from '../../config/formats/entries';
import { getRewards } from '../../config/formats/rewards';
import { tuned } from '../../config/loading/ConfigDefinition';
import { powerOf } from '../../config/tables/AttributeDefinition';
import { GoodsVo } from '../../config/tables/GoodsDefinition';
import { ItemVo } from '../../config/tables/ItemDefinition';
import { Tuning } from '../../config/tuning';
import type { IItemDisplay } from '../../core/hooks';
import { Data } from '../../core/mvc/data';
import { single } from '../../engine/single';
import { BagData } from '../../player/bag/BagData';
import { RoleData } from '../../player/RoleData';
import type { LianLuReturn } from '../forge/ReturnsData';
import { BEASTS, BOOK, OWN, PLACES, waits } from './rules';
import {
  MainSkillDefinition,
  type MainSkillVo,
  ShengShDefinition,
  ShengShLvDefinition,
  ShengShSkillDefinition,
  type ShengShSkillVo,
  type ShengShVo,
} from './tables';

/** The levels of one of the four sacred beasts. */
export interface ShengshouVo {
  level: number;
  /** Progress towards the next level, in hundredths of a percent. */
  sch: number;
  /** Level of the beast's own skill. */
  skill: number;
}

/** The book in each place, 1 to 6. Its key is the book's id, and its value the kind of the book. */
export type WornBooks = Record<number, Record<number, number> | undefined>;

/** The next step of a beast: train, or raise its own skill first. With `done`, neither can rise any further. */
type BeastStep = 'train' | 'learn' | 'done';

/** How many books can be broken at once. */
export const MOST_BROKEN = 12;
/** The highest grade of books that the panel chooses to break by itself. */
const LAST_PLAIN_GRADE = 4;
/** The highest level of beasts, and that of their own skills. */
export const lastLevels = (): number[] => [Tuning.lastBeastLevel, Tuning.lastBeastSkill].map(tuned);

/** The skills that the player uses in fights, and the sacred beasts. */
export class MainSkillData extends Data.with({
  /** Levels or worn books have changed. */
  shsupdate: 0,
  /** A beast has trained, or raised its own skill. */
  eftChange: 0,
  /** The books in the places `location` have changed. */
  peidupdate: 0,
  /** The order in which beasts strike has changed. */
  skillChange1: 0,
  /** The player has chosen books to break. */
  lianlupdate: 0,
  /** Something on which red dots depend has changed. */
  noteChange: 0,
}) {
  static get instance(): MainSkillData {
    return single(MainSkillData);
  }

  // By the number of the beast, from 1.
  levelMap: Record<number, ShengshouVo | undefined> = {};
  skillMap: Record<number, WornBooks | undefined> = {};
  /** The beasts in the order of their buttons in fights, and two beasts that the player wants to exchange. */
  readonly skillAllId: number[] = [];
  readonly skillId: number[] = [];
  /** All books, the best first. */
  readonly alluseskill: ShengShSkillVo[] = [];
  /** The books that the player has chosen to break. */
  readonly breakList: ShengShSkillVo[] = [];
  location: number[] = [];
  /** The beast that the window shows, from 0. */
  anNiu = 0;
  /** The beast that the window shows, from 1. */
  get beast(): number {
    return this.anNiu + 1;
  }

  /** All skills that players can have, with this player's levels. */
  get allSkills(): MainSkillVo[] {
    return MainSkillDefinition.instance.inFileOrder;
  }

  clear(): void {
    this.levelMap = {};
    this.skillMap = {};
    for (const list of [this.skillAllId, this.skillId, this.alluseskill, this.breakList]) list.length = 0;
    this.noteChange++;
  }

  // Beasts.

  /** The row for the level of a beast. Undefined while the beast isn't open. */
  getRow(beast: number): ShengShVo | undefined {
    return ShengShDefinition.instance.find(this.levelMap[beast]?.level ?? 0);
  }
  getStep(beast: number): BeastStep {
    const { level = 0, skill = 0 } = this.levelMap[beast] ?? {};
    if (level < 1) return 'done';
    if (!waits({ level, skill })) return 'train';
    const [topLevel, topSkill] = lastLevels();
    return level === topLevel || skill === topSkill ? 'done' : 'learn';
  }
  /** Whether a beast can't train until the player's level rises. */
  isHeld(beast: number): boolean {
    const { player_level = 0 } = this.getRow(beast) ?? {};
    return this.getStep(beast) === 'train' && player_level >= RoleData.instance.level;
  }
  /** What the next step of a beast costs. */
  getCost(beast: number): IItemDisplay | undefined {
    const ownSkill = ShengShSkillDefinition.instance.getVo1(beast, OWN);
    const { skill = 0 } = this.levelMap[beast] ?? {};
    const isTraining = this.getStep(beast) === 'train';
    const price = isTraining
      ? this.getRow(beast)?.consume
      : ownSkill && ShengShLvDefinition.instance.find(ownSkill.skill_id, skill)?.price;
    return getRewards(price)[0];
  }

  /** What a beast's books give. A percentage of the beast's own attack is worked out. */
  getGains(beast: number): Attribute[] {
    const [[key, attack] = ['att', 0]] = getAttributesArray(this.getRow(beast)?.att);
    const absolute = (pair: Attribute): Attribute =>
      pair[0] === 'att_percent' ? [key, (pair[1] / 10000) * attack] : pair;
    return this.getWorn(beast).flatMap(({ effect }) => getAttributesArray(effect).map(absolute));
  }
  /** Power of a beast with all its books. */
  getPower(beast: number): number {
    const row = this.getRow(beast);
    const gains = this.getGains(beast).reduce<Attribute[]>(addAtt1, []);
    return (row?.getZdl() ?? 0) + Math.floor(powerOf(gains.filter(([, value]) => value > 0)));
  }

  // Books.

  getBagSkillId(id: number): ShengShSkillVo | undefined {
    return this.alluseskill.find((book) => book.id === id);
  }
  /** The book in one of the beast's places. */
  getSkill(place: number, beast: number): ShengShSkillVo | undefined {
    const [id] = Object.keys(this.skillMap[beast]?.[place] ?? {});
    return id === undefined ? undefined : this.getBagSkillId(Number(id));
  }
  getWorn(beast: number): ShengShSkillVo[] {
    return PLACES.map((place) => this.getSkill(place, beast)).filter((book) => book !== undefined);
  }
  /** The beast that reads a book, or 0. */
  getUseSkill2(id: number): number {
    return BEASTS.find((beast) => Object.values(this.skillMap[beast] ?? {}).some((worn) => worn && id in worn)) ?? 0;
  }
  /** Books that no beast reads. */
  getBagSkill(): ShengShSkillVo[] {
    const worn = new Set(
      BEASTS.flatMap((beast) => Object.values(this.skillMap[beast] ?? {}).flatMap((one) => Object.keys(one ?? {}))),
    );
    return this.alluseskill.filter(({ id }) => !worn.has(String(id)));
  }

  /** Gives a book to a beast. If another beast reads the book, that one loses it. Returns the book's place. */
  xiuUseSkill(book: ShengShSkillVo, beast: number): number {
    const before = this.getUseSkill2(book.id);
    if (before) this.xiuUseSkill1(book, before);
    const place = book.getPlace(beast);
    this.skillMap[beast] = { ...this.skillMap[beast], [place]: { [book.id]: book.skill_id } };
    return place;
  }
  /** Takes a book from a beast. Returns the book's place. */
  xiuUseSkill1(book: ShengShSkillVo, beast: number): number {
    const place = book.getPlace(beast);
    this.skillMap[beast] = { ...this.skillMap[beast], [place]: {} };
    return place;
  }

  /** With 1, adds or replaces a book. With 2, removes it. */
  addList(book: ShengShSkillVo, mode: 1 | 2): void {
    const at = this.alluseskill.findIndex(({ id }) => id === book.id);
    if (at >= 0) this.alluseskill.splice(at, 1, ...(mode === 1 ? [book] : []));
    else if (mode === 1) this.alluseskill.push(book);
    this.alluseskill.sort(bestFirst);
  }

  /** Whether a free book is better than the one in that place. */
  getCanSkill(beast: number, place: number): boolean {
    const { level } = this.levelMap[beast] ?? {};
    if (!level) return false;
    const worn = this.getSkill(place, beast);
    return this.getBagSkill().some(
      (book) => book.getPlace(beast) === place && book.beast_level <= level && book.isBetter(worn),
    );
  }

  // Breaking.

  /** Chooses the worst books to break. Good books are never chosen. */
  setBreakStars(): void {
    const plain = this.getBagSkill().filter(
      ({ skill_type, quality }) => skill_type === BOOK && quality <= LAST_PLAIN_GRADE,
    );
    this.chooseToBreak(plain.reverse().slice(0, MOST_BROKEN));
  }
  chooseToBreak(books: ShengShSkillVo[]): void {
    this.breakList.splice(0, Number.POSITIVE_INFINITY, ...books);
    this.lianlupdate++;
  }
  /** All books that can be broken: the chosen ones first, then the others with the worst first. */
  getBagList(): ShengShSkillVo[] {
    const isChosen = (book: ShengShSkillVo) => Number(this.breakList.includes(book));
    return this.getBagSkill()
      .filter(({ skill_type }) => skill_type === BOOK)
      .sort(
        (a, b) => isChosen(b) - isChosen(a) || a.quality - b.quality || a.value - b.value || a.skill_id - b.skill_id,
      );
  }
  /** The goods that the chosen books become. */
  getLianList(): LianLuReturn[] {
    const goods = getRewards(this.breakList.map(({ decomposition }) => decomposition).join(';'));
    return goods.flatMap((one): LianLuReturn[] => {
      if (one instanceof GoodsVo) return [[1, one.coding, one.num]];
      return one instanceof ItemVo ? [[2, one.itemId, one.num]] : [];
    });
  }

  // Red dots.

  /**
   * Whether a beast has a red dot for its next step. Training has one only if some food would be left after the
   * training.
   */
  canGrow(beast: number): boolean {
    const row = this.getRow(beast);
    const step = this.getStep(beast);
    if (!row || step === 'done') return false;
    const [[, , count] = []] = entriesOf(row.consume);
    if (step === 'train') return RoleData.instance.lord_points > Number(count);
    const ownSkill = ShengShSkillDefinition.instance.getVo1(beast, OWN);
    const { skill = 0 } = this.levelMap[beast] ?? {};
    return BagData.instance.covers(ownSkill && ShengShLvDefinition.instance.find(ownSkill.skill_id, skill)?.price);
  }

  /** Whether a beast can train, raise its skill, or read a better book. */
  getSHengSh(beast: number): boolean {
    return PLACES.some((place) => this.getCanSkill(beast, place)) || this.canGrow(beast);
  }
  /** Whether the beasts' button has a red dot. */
  setNote(): boolean {
    return BEASTS.some((beast) => this.getSHengSh(beast));
  }
}

const bestFirst = (a: ShengShSkillVo, b: ShengShSkillVo): number =>
  b.quality - a.quality || a.value - b.value || a.skill_id - b.skill_id;
