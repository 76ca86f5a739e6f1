import { TuJianData } from '../../activity/handbook/TuJianData';
import { CORE } from '../../core/constants';
import { Data } from '../../core/mvc/data';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { Gathered } from '../../core/net/Gathered';
import { single } from '../../engine/single';
import { BEASTS } from '../../growth/beasts/rules';
import { BaoWuDefinition, type BaoWuVo } from '../../growth/treasures/tables';
import { UnitDefinition } from '../../player/hero/tables';
import type { UnitVo } from '../../player/hero/UnitVo';
import { RoleData } from '../../player/RoleData';
import { SingleXXEvent } from './SingleRoleEvents';
import type { BeastInfo, SingleRole } from './SingleRoleVo';

/** A player's name, portrait and title, for lists. */
interface PlayerBaseInfo {
  pid: number;
  nickName: string;
  /** 0 or 1 is the lord's own figure. Any other number is a hero. */
  pictureId: number;
  titleId: number;
}

/** The computer plays all players with smaller ids. The server has no profiles of them. */
const FIRST_PERSON = 1_000_000;
const isPerson = (pid: number | string): boolean => Number(pid) >= FIRST_PERSON;

/** An entry in any list that names players. */
interface Named {
  pid: number | string;
  rolename?: string;
  name?: string;
  roleid?: number;
}

/** What a place in the portrait picker shows: a hero, the lord's own figure, or a free place. */
export const Faces = { hero: 0, own: 1, free: 2 } as const;
type Face = readonly [kind: typeof Faces.own, roleid: number] | readonly [kind: typeof Faces.hero, hero: UnitVo];
export type FreePlace = readonly [kind: typeof Faces.free, place: number];
export type FacePlace = Face | FreePlace;
export const FACES = 10;

/**
 * Names and portraits of other players, and the open profile. Views that show players ask for them by `getsinglexx` and
 * watch `faces`, which rises when more have arrived. `update` rises when a profile has arrived.
 */
export class SingleRoleData extends Data.with({ update: 0, faces: 0 }) {
  static get instance(): SingleRoleData {
    return single(SingleRoleData);
  }

  /** One entry for each known player. */
  singlist: PlayerBaseInfo[] = [];
  private questions = new Gathered<number>((num) => MvcEventDispatcher.dispatch(CORE, new SingleXXEvent({ num })));

  /** Returns a player's name and portrait. An unknown player has no name and a common portrait. */
  getsingle(pid: number | string): PlayerBaseInfo {
    const unknown = { pid: Number(pid), nickName: '', pictureId: 0, titleId: 0 };
    return this.singlist.find((player) => Number(player.pid) === unknown.pid) ?? unknown;
  }
  addPaly(player: PlayerBaseInfo): void {
    const at = this.singlist.findIndex(({ pid }) => Number(pid) === Number(player.pid));
    this.singlist.splice(at < 0 ? this.singlist.length : at, 1, player);
  }

  /**
   * Takes the names and portraits of players that the computer plays. Returns the ids of all others, which the client
   * has to ask the server for.
   */
  addPid(players: readonly Named[]): number[] {
    const { pid: self, roleid: ownFigure } = RoleData.instance;
    const others = players.filter(({ pid }) => Number(pid) !== Number(self));
    for (const { pid, rolename, name = '', roleid = ownFigure } of others) {
      if (isPerson(pid)) continue;
      this.addPaly({ pid: Number(pid), nickName: rolename || name, pictureId: roleid, titleId: 0 });
    }
    return others.map(({ pid }) => Number(pid)).filter(isPerson);
  }
  getsinglexx(pids: readonly number[] | undefined): void {
    this.questions.ask(pids);
  }

  /** The player whose profile is open or asked for, its tab, the profile itself, and the player's beasts. */
  pid: number | string = 0;
  anNiu = 1;
  fristVo?: SingleRole;
  holyBeastSkill: Record<number, BeastInfo | undefined> = {};
  /** What the profile's tabs show: the id of a hero or weapon, a beast, and a group of pets with the place in it. */
  anniuNum = 0;
  skillAniu = 1;
  shenanNiu = 1;
  shenanNiu1 = 1;
  /** The portrait that is selected in the picker. */
  anNiuList?: Face;

  setProfile(profile: SingleRole): void {
    const beasts = profile.holyBeastSkill ?? {};
    this.fristVo = profile;
    this.holyBeastSkill = Object.fromEntries(
      BEASTS.flatMap((beast) => (beasts[beast] ? [[beast, beasts[beast]]] : [])),
    );
  }

  /**
   * Returns the level of a beast (kind 1), the level of its own skill (2), or the book at a place (3). 0 if there is
   * none.
   */
  getSkill(beast: number, kind: 1 | 2 | 3, place = 0): number {
    return this.holyBeastSkill[beast]?.[kind - 1]?.[place] ?? 0;
  }

  /** The treasure that a hero of the profile wears at this position. */
  getHeroBaowu(heroPid: number, position: number): BaoWuVo | undefined {
    const hero = this.fristVo?.heroVos.find(({ heroInfo }) => heroInfo.heroPid === heroPid);
    const worn = hero?.treasures.find((treasure) => treasure.position === position);
    if (!worn) return undefined;
    const { id, enhanceLv, castLv } = worn;
    return Object.assign(BaoWuDefinition.instance.getVo1(id), { belongPid: heroPid, position, enhanceLv, castLv });
  }

  /** Portraits that the player can choose: first the present one, then the lord's own figure, then the best heroes. */
  getRole(): Face[] {
    const { roleid, pictureId } = RoleData.instance;
    const heroes = TuJianData.instance.heroList.flatMap((id) => UnitDefinition.instance.find(id) ?? []);
    const order = (a: UnitVo, b: UnitVo) =>
      a.sort > 0 && b.sort > 0 ? b.sort - a.sort : b.quality - a.quality || a.heroId - b.heroId;
    const faces = heroes.sort(order).map((hero): Face => [Faces.hero, hero]);
    const now = faces.findIndex(([, hero]) => (hero as UnitVo).heroId === pictureId);
    return [...(now < 0 ? [] : faces.splice(now, 1)), [Faces.own, roleid], ...faces];
  }
  /** The portraits on one page of the picker, with its free places. */
  getDangqiangrole(faces: readonly Face[], page: number): FacePlace[] {
    return Array.from({ length: FACES }, (_, k) => faces[page * FACES + k] ?? ([Faces.free, k] as const));
  }
}
