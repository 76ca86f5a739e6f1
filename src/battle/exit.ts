import { Guides } from '../config/guides';
import { WarType } from '../config/wars';
import { POP_ID_WARRESULT, UI_ID_EQUIP, UI_ID_RECRUIT, UI_ID_ROLE } from '../core/constants';
import { fromFeatures, tellFeatures } from '../core/feature';
import { Lesson } from '../core/lessons';
import { command } from '../core/mvc/command';
import { RmList } from '../core/net/RmList';
import { SocketService } from '../core/net/SocketService';
import { PopUpManager } from '../core/ui/PopUpManager';
import { SceneManager } from '../core/ui/SceneManager';
import { UIManager } from '../core/ui/UIManager';
import type { War, WarEnd } from '../core/war';
import { RoleData } from '../player/RoleData';
import { ShownTab } from '../widgets/TabRender';
import { Ends } from './records';
import { WarData } from './WarData';
import { WarExitEvent } from './WarEvents';

// The ways out of a fight: all lead back to where it was begun.

/** Where a lost fight sends players who want to grow stronger, by `pveBol`. */
const growthWindows = ['', UI_ID_ROLE, UI_ID_EQUIP, UI_ID_RECRUIT];

/**
 * Leaves a fight, whatever the server answers. A second tap sends nothing, because its answer would end the next fight.
 */
export const WarExitCommand = command(WarExitEvent, () => (isLeaving() ? undefined : RmList.WAR_EXIT), {
  body: () => undefined,
  reply: leave,
  refused: leave,
});

const isLeaving = (): boolean => SocketService.instance.unanswered.includes(RmList.WAR_EXIT.command);

function leave(): void {
  WarData.instance.isOn = false;
  endUnseen();
  exitWar();
}

/** If the server has already decided the fight, its end counts, although the player hasn't seen it. */
export function endUnseen(): void {
  const { warEnd, resultData, war } = WarData.instance;
  if (!resultData || warEnd) return;
  WarData.instance.resultData = undefined;
  war.ended?.(resultData.result === Ends.won, resultData);
}

/** Leaves a fight that was only watched, or that the server already counts as left. */
export function exitWar(): void {
  const battle = WarData.instance;
  const { war, warType } = battle;
  if (SceneManager.instance.isFighting) SceneManager.instance.showLastScene();
  battle.warType = WarType.TYPE0;
  if (!takeAdvice()) {
    if (warType === WarType.TYPE1) tellFeatures('guideStep', Guides.firstTask, 1, Lesson.ends);
    goBack(war, false);
  }
  PopUpManager.instance.hidePopUp(POP_ID_WARRESULT);
}

/** Called when the result of a skipped fight closes. What follows from the fight happens now. */
export function closeSkipped(end: WarEnd): void {
  const battle = WarData.instance;
  const war = fromFeatures('wars', battle.pastType) ?? {};
  war.ended?.(end.result === Ends.won, end);
  // This must come before the way back, which may begin the next skipped fight.
  battle.isPast = false;
  if (!takeAdvice()) goBack(war, true);
}

/** Opens the place where a fight was begun. */
function goBack({ wayBack }: War, skipped: boolean): void {
  if (typeof wayBack === 'function') wayBack(skipped);
  else if (wayBack) open(...wayBack);
}

/** Opens the window that a defeated player has chosen in place of the way back. */
function takeAdvice(): boolean {
  const role = RoleData.instance;
  const window = growthWindows[role.pveBol];
  role.pveBol = 0;
  if (!window) return false;
  open(window, 0);
  return true;
}

/** Opens a window, on the tab that was shown last unless another is named. */
function open(window: string, tab = ShownTab.instance.curIdx): void {
  ShownTab.instance.curIdx = tab;
  UIManager.instance.showUI(window);
}
