import { getAttributesList } from '../../config/formats/attributes';
import { Data } from '../../core/mvc/data';
import { Codes } from '../../core/text/codes';
import { ErrorCode } from '../../core/text/ErrorCode';
import { upTo } from '../../engine/count';
import { single } from '../../engine/single';
import { UnitDefinition } from '../../player/hero/tables';
import { MonsterGroupDefinition } from '../tables';

/** Kinds of fighters that a side consists of. An emptied side can take any kind. */
export const Kinds = { emptied: -1, heroes: 0, monsters: 1, groups: 2 };
/** 0 is the player's side, which attacks. */
export type Side = 0 | 1;

/** Places that the window shows. Monsters have more places, which aren't shown. */
export const PLACES = 7;
export const MONSTER_PLACES = 24;
const GROUPS = 3;

/** A side as the client sends it to the server. */
export class MoniZhdInfoVo {
  /** Absent until the side is set up. */
  type?: number;
  /** Level of every hero or monster. */
  level?: number;
  starLv?: number;
  army = '';
  ext: object = {};
}

/** The damage and healing of one fighter. */
export interface MoniZhdInfoVo1 {
  heroId: number;
  /** 0 for a hero, 1 for a monster. */
  type: number;
  dmg: number;
  dmgSec: number;
  rehp: number;
}

export const isNumber = (text: string): boolean => /^\d*$/.test(text);
const idsIn = (text: string): string[] => text.split(';').filter(Boolean);

/** Two sides that a tester sets up to fight each other. */
export class MoniZhdData extends Data.with({
  /** A side has changed. */
  update2: 0,
}) {
  static get instance(): MoniZhdData {
    return single(MoniZhdData);
  }

  readonly atkInfo = new MoniZhdInfoVo();
  readonly defInfo = new MoniZhdInfoVo();
  /** The fighter at each place. */
  army: Record<number, number> = {};
  army1: Record<number, number> = {};

  /** The side that is being set up, and the fighters who were added meanwhile. */
  anNiuType: [Side, MoniZhdInfoVo] = [0, this.atkInfo];
  useHeroIds: number[] = [];
  /** The open page of that setup, which is also the kind of fighters for the side. */
  anNiu = Kinds.heroes;
  /** The open page with bonuses for a side, and the side as it is edited there. */
  anNiu1 = 0;
  dangqianVo = new MoniZhdInfoVo();

  /** The last fight: its seconds, and the damage of each fighter. */
  zhdTime = 0;
  zhdList: MoniZhdInfoVo1[] = [];
  zhdList1: MoniZhdInfoVo1[] = [];

  infoOf(side: Side): MoniZhdInfoVo {
    return side === 0 ? this.atkInfo : this.defInfo;
  }
  armyOf(side: Side): Record<number, number> {
    return side === 0 ? this.army : this.army1;
  }

  isInTeam(id: number, side: Side = 0): boolean {
    return Object.values(this.armyOf(side)).includes(id);
  }

  /** Puts a hero into the first free place, or takes the hero out again. */
  addTeam(id: number, side: Side = 0): void {
    const army = this.armyOf(side);
    const taken = placesOf(army);
    const place = taken.find((place) => army[place] === id);
    if (place !== undefined) {
      delete army[place];
      const used = this.useHeroIds.indexOf(id);
      if (used >= 0) this.useHeroIds.splice(used, 1);
      if (taken.length === 1) this.infoOf(side).type = Kinds.emptied;
      return;
    }
    const free = upTo(PLACES).find((place) => !army[place]);
    if (free === undefined) {
      ErrorCode.addCode(Codes.squadFull);
      return;
    }
    army[free] = id;
    this.useHeroIds.push(id);
    this.infoOf(side).type = this.anNiu;
  }

  /** Puts a monster into a place, or groups into all places of the side. */
  addTeam1(entered: string, group = 0, side: Side = 0, place = 0): void {
    const army = this.armyOf(side);
    if (group) {
      this.clear(side);
      for (const [k, id] of idsIn(entered).entries()) army[k + 1] = Number(id);
    } else if (entered) army[place] = Number(entered);
    else delete army[place];
    this.infoOf(side).type = this.anNiu;
  }

  /** Moves a fighter to another place, and the fighter there to the old one. */
  changePos(id: number, other: number, from: number, to: number, side: Side = 0): void {
    const army = this.armyOf(side);
    this.useHeroIds = other ? [id, other] : [id];
    army[to] = id;
    if (other) army[from] = other;
    else delete army[from];
    if (!placesOf(army).length) this.infoOf(side).type = Kinds.emptied;
    this.update2++;
  }

  /** Level and id of the fighter at a place. Only monsters of groups have a level here, as groups bring their own. */
  getHero(place: number, kind = 0, side: Side = 0): [level: number, id: number] {
    const army = this.armyOf(side);
    if (kind !== Kinds.groups) return [0, army[place] ?? 0];
    const group = army[1] && MonsterGroupDefinition.instance.find(army[1]);
    const id = group ? (getAttributesList(group.group_config)[place] ?? 0) : 0;
    return [id && UnitDefinition.instance.getMonster(id).level, id];
  }

  /** Whether a monster or groups can be placed. If not, the player is told why. */
  panduanHero(entered: string, group = 0, field = 0): boolean {
    const fault = group ? faultOfGroups(entered) : faultOfMonster(entered, field);
    if (fault) ErrorCode.addCode(0, fault);
    return !fault;
  }

  clear(side: Side): void {
    const army = this.armyOf(side);
    for (const place of placesOf(army)) delete army[place];
    this.infoOf(side).type = Kinds.emptied;
  }

  /** Writes a side as the server reads it. Returns false if the side is empty. */
  writeArmy(side: Side): boolean {
    const [info, army] = [this.infoOf(side), this.armyOf(side)];
    const entry = (place: number) => (info.type === Kinds.groups ? `${army[place]};` : `${place}:${army[place]};`);
    info.army = placesOf(army).map(entry).join('');
    return info.army !== '';
  }
}

const placesOf = (army: Record<number, number>): number[] =>
  Object.keys(army)
    .map(Number)
    .filter((place) => army[place]);

const faultOfMonster = (entered: string, field: number): string =>
  isNumber(entered) && UnitDefinition.instance.getMonster(Number(entered)).country
    ? ''
    : `第${field}个输入的怪物表ID报错`;

function faultOfGroups(entered: string): string {
  const ids = entered.includes(';') ? idsIn(entered) : [entered];
  if (ids.length > GROUPS) return '输入的怪物组表ID超过三个';
  const isKnown = (id: string) => isNumber(id) && MonsterGroupDefinition.instance.find(Number(id));
  return ids.every(isKnown) ? '' : '输入的怪物组表ID报错';
}
