import { WarData } from '../../battle/WarData';
import { CORE, SCENE_ID_MAIN, UI_ID_FORMATION } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { PopUpManager } from '../../core/ui/PopUpManager';
import { powerText } from '../../core/util/AutoUtil';
import { assign } from '../../engine/assign';
import { Alert } from '../../widgets/dialogs/Alert';
import { ChooseRolePanel } from '../../widgets/heroes/ChooseRolePanel';
import { visit } from '../../widgets/visit';
import type { HeroVo } from '../hero/HeroVo';
import { RoleData } from '../RoleData';
import { fighters } from '../strength';
import { FormationChangePosEvent, FormationOnEvent, UsualLineUpEvent } from './FormationEvents';
import { bestFor, type Joiner, Joiners, onlyGuard, worthAt } from './joiners';
import { bestPlace } from './LineUpData';
import { isWantedInPlaceOf } from './riddles';
import { LAST_FRONT } from './rules';

const NOBODY = 1002719 /* 没有可以上阵的英… */;
const FIELD = `0,${SCENE_ID_MAIN},0`;

/**
 * Lets the player choose a hero for a place of the line-up. `heroId` is the kind of hero who stands there now, or 0. A
 * hero for a free place in front goes to the place that suits best, unless the player `insists` on this one.
 */
export function choosePlace(teamPos: number, heroId = 0, insists = false): void {
  const role = RoleData.instance;
  const before = fighters().find(({ hero }) => hero.teamPos === teamPos);
  const heroes = oneOfEach(role.getChooseHeros(heroId), before?.hero);
  if (!heroes.length) {
    ErrorCode.addLanguage(getLanguage(NOBODY));
    return;
  }
  // If the place was free, the window of heroes shows the new hero.
  const isFree = !heroId;
  if (isFree) assign(role, { ChooseRoleBol: true, ChooseRolePos: teamPos });
  ChooseRolePanel.instance.show({
    heroes,
    worth: (hero) => worthAt(hero, before),
    before: before?.hero,
    note: before && reasonFor(before.hero),
    best:
      strongest(heroes.filter((hero) => isWantedInPlaceOf(hero, before?.hero))) ?? (before && bestFor(heroes, before)),
    choose(hero, succeeds) {
      const succeeded = before && succeeds ? () => celebrate(hero, before.hero) : undefined;
      const toId = isFree && !insists && teamPos <= LAST_FRONT ? makeRoom(hero) : teamPos;
      const join = () => MvcEventDispatcher.dispatch(CORE, new FormationOnEvent({ heroPid: hero.id, toId, succeeded }));
      const { now, grown } = worthAt(hero, before);
      const then = succeeds ? grown : now;
      const isWanted = isWantedInPlaceOf(hero, before?.hero);
      if (before && then < before.hero.fighting && !isWanted) askForWeaker(hero, before.hero, then, join);
      else join();
    },
    dropped: () => Object.assign(role, { ChooseRoleBol: false, ChooseRolePos: 0 }),
  });
}

/** Explains why a weaker hero keeps the place: the only guard protects the others. */
function reasonFor(before: HeroVo): string | undefined {
  const guard = onlyGuard();
  if (!guard || Joiners.instance.best?.before?.id === guard.id) return undefined;
  if (guard.id === before.id) return getLanguage(1013401 /* 全队就靠这一位挡… */);
  return guard.fighting < before.fighting ? getLanguage(1013402 /* {0}会挡刀，先… */, guard.name) : undefined;
}

const strongest = (heroes: HeroVo[]): HeroVo | undefined =>
  heroes.reduce<HeroVo | undefined>((best, one) => (best && best.fighting >= one.fighting ? best : one), undefined);

/** Leaves one hero of each kind, the strongest. Heroes of the same kind as `before` stay only if they are stronger. */
function oneOfEach(heroes: HeroVo[], before: HeroVo | undefined): HeroVo[] {
  const best = new Map(before && [[before.heroId, before]]);
  for (const hero of heroes) if (hero.fighting > (best.get(hero.heroId)?.fighting ?? 0)) best.set(hero.heroId, hero);
  return heroes.filter((hero) => best.get(hero.heroId) === hero);
}

/** Puts a new hero in the place of another, whose growth passes on. A message tells of it when the player is free. */
export function takeOver(hero: HeroVo, before: HeroVo): void {
  const succeeded = () => PopUpManager.instance.showInTurn(() => celebrate(hero, before));
  MvcEventDispatcher.dispatch(CORE, new FormationOnEvent({ heroPid: hero.id, toId: before.teamPos, succeeded }));
}

/** Shows the new line-up on the field at once. */
function showField(): void {
  WarData.instance.notUpdataHangUp = false;
  visit(FIELD);
}

/** Brings the usual line-up back, and names the heroes who came and left. If `isShown`, it is shown on the field. */
export function takeUsualSeats(isShown = true): void {
  const before = [...RoleData.instance.onRearHeroList];
  const succeeded = () => {
    if (isShown) showField();
    const now = RoleData.instance.onRearHeroList;
    const [came, left] = [missingIn(now, before), missingIn(before, now)];
    const says =
      came && left ? getLanguage(1016200 /* {0}回来了，{… */, came, left) : getLanguage(1015104 /* 原来的阵容回来了 */);
    ErrorCode.addLanguage(says);
  };
  MvcEventDispatcher.dispatch(UI_ID_FORMATION, new UsualLineUpEvent({ succeeded }));
}

/** Names of the heroes who are in the first list but not in the second. */
const missingIn = (heroes: HeroVo[], others: HeroVo[]): string =>
  heroes
    .filter(({ id }) => !others.some((other) => other.id === id))
    .map(({ name }) => name)
    .join('、');

/** Puts a new hero into the line-up at once, in a free place or in that of `before`, and shows the field. */
export function takeSeat({ hero, place, before }: Pick<Joiner, 'hero' | 'place' | 'before'>): void {
  const sitDown = (toId: number, told: Partial<FormationOnEvent>) =>
    MvcEventDispatcher.dispatch(CORE, new FormationOnEvent({ heroPid: hero.id, toId, ...told }));
  const succeeded = () => {
    showField();
    if (before) celebrate(hero, before);
    else ErrorCode.addLanguage(getLanguage(1013400 /* {0}入座，一起… */, hero.name));
  };
  if (before) sitDown(place, { succeeded });
  else sitDown(place <= LAST_FRONT ? makeRoom(hero) : place, { joined: succeeded });
}

/** The best place for a new hero. If another hero has to move for it, the server is asked to do that first. */
function makeRoom(hero: HeroVo): number {
  const { place, moves } = bestPlace(hero, RoleData.instance.onRearHeroList);
  if (moves) {
    const { id, teamPos } = moves.hero;
    const change = new FormationChangePosEvent({ heroPid: id, fromId: teamPos, toId: moves.to });
    MvcEventDispatcher.dispatch(UI_ID_FORMATION, change);
  }
  RoleData.instance.ChooseRolePos = place;
  return place;
}

function askForWeaker(hero: HeroVo, before: HeroVo, power: number, join: () => void): void {
  const powers = [before.fighting, power].map((value) => powerText(Math.floor(value)));
  Alert.instance.show(getLanguage(1010900 /* {0}在这个位置… */, hero.name, before.name, ...powers), join);
}

/** Names both heroes and the gained power, if there is any. */
function celebrate({ id, name }: HeroVo, before: HeroVo): void {
  const gain = Math.floor((RoleData.instance.getHero(id)?.fighting ?? 0) - before.fighting);
  const says = gain > 0 ? 1010202 /* {0}接任{1}… */ : 1016201 /* {0}接任{1} */;
  ErrorCode.addLanguage(getLanguage(says, name, before.name, gain));
}
