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

/** What lists show of another player. */
interface PlayerBaseInfo {
  pid: number;
  nickName: string;
  /** 0 or 1: the player's own figure. Otherwise a hero. */
  pictureId: number;
  titleId: number;
}

/** Players below are played by the computer: the server has nothing more to tell of them. */
const FIRST_PERSON = 1_000_000;
export const isPerson = (pid: number | string): boolean => Number(pid) >= FIRST_PERSON;

/** An entry of a list that names players. */
interface Named {
  pid: number | string;
  rolename?: string;
  name?: string;
  roleid?: number;
}

/** What stands in a place of the picker: a hero or the player's lead figure, or room for more heroes behind the last face. */
export const Faces = { hero: 0, own: 1, free: 2 } as const;
type Face = readonly [kind: typeof Faces.own, roleid: number] | readonly [kind: typeof Faces.hero, hero: UnitVo];
export type FreePlace = readonly [kind: typeof Faces.free, place: number];
export type FacePlace = Face | FreePlace;
export const FACES = 10;

/**
 * Names and faces of other players: who shows some asks for them, and watches `faces`, which goes up when the server has
 * told of more. Besides, the player whose profile is open: `update` goes up when it has come.
 */
export class SingleRoleData extends Data.with({ update: 0, faces: 0 }) {
  static get instance(): SingleRoleData {
    return single(SingleRoleData);
  }

  /** One entry for each player, in the order in which they came. */
  singlist: PlayerBaseInfo[] = [];
  private questions = new Gathered<number>((num) => MvcEventDispatcher.dispatch(CORE, new SingleXXEvent({ num })));

  /** Name and face of a player; one who isn't known yet has no name and a common face. */
  getsingle(pid: number | string): PlayerBaseInfo {
    const unknown = { pid: Number(pid), nickName: '', pictureId: 0, titleId: 0 };
    return this.singlist.find((player) => Number(player.pid) === unknown.pid) ?? unknown;
  }
  addPaly(player: PlayerBaseInfo): void {
    const at = this.singlist.findIndex(({ pid }) => Number(pid) === Number(player.pid));
    this.singlist.splice(at < 0 ? this.singlist.length : at, 1, player);
  }

  /** Takes what a list tells of neighbours. The answer is which other players to ask the server about. */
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

  /** The profile that is asked for, its open tab, and what the server has told of it. */
  pid: number | string = 0;
  anNiu = 1;
  fristVo?: SingleRole;
  holyBeastSkill: Record<number, BeastInfo | undefined> = {};
  /** What its sheets show: a hero or a weapon by number, a beast, a group of pets and the place in it. */
  anniuNum = 0;
  skillAniu = 1;
  shenanNiu = 1;
  shenanNiu1 = 1;
  /** The face that is chosen in the picker. */
  anNiuList?: Face;

  tell(profile: SingleRole): void {
    const beasts = profile.holyBeastSkill ?? {};
    this.fristVo = profile;
    this.holyBeastSkill = Object.fromEntries(
      BEASTS.flatMap((beast) => (beasts[beast] ? [[beast, beasts[beast]]] : [])),
    );
  }

  /** The level of a beast (kind 1), that of its own skill (2), or the book at a place (3); 0 for none. */
  getSkill(beast: number, kind: 1 | 2 | 3, place = 0): number {
    return this.holyBeastSkill[beast]?.[kind - 1]?.[place] ?? 0;
  }

  /** What a hero of the profile wears there. */
  getHeroBaowu(heroPid: number, position: number): BaoWuVo | undefined {
    const hero = this.fristVo?.heroVos.find(({ heroInfo }) => heroInfo.heroPid === heroPid);
    const worn = hero?.treasures.find((treasure) => treasure.position === position);
    if (!worn) return undefined;
    const { id, enhanceLv, castLv } = worn;
    return Object.assign(BaoWuDefinition.instance.getVo1(id), { belongPid: heroPid, position, enhanceLv, castLv });
  }

  /** Faces that can stand for the player: the present one, the lead figure, then the best heroes. */
  getRole(): Face[] {
    const { roleid, pictureId } = RoleData.instance;
    const heroes = TuJianData.instance.heroList.flatMap((id) => UnitDefinition.instance.find(id) ?? []);
    const order = (a: UnitVo, b: UnitVo) =>
      a.sort > 0 && b.sort > 0 ? b.sort - a.sort : b.quality - a.quality || a.heroId - b.heroId;
    const faces = heroes.sort(order).map((hero): Face => [Faces.hero, hero]);
    const now = faces.findIndex(([, hero]) => (hero as UnitVo).heroId === pictureId);
    return [...(now < 0 ? [] : faces.splice(now, 1)), [Faces.own, roleid], ...faces];
  }
  /** A page of them, with its free places. */
  getDangqiangrole(faces: readonly Face[], page: number): FacePlace[] {
    return Array.from({ length: FACES }, (_, k) => faces[page * FACES + k] ?? ([Faces.free, k] as const));
  }
}
