import { Functions } from '../config/functions';
import { Guides } from '../config/guides';
import { isOpen } from '../core/feature';
import { ErrorCode } from '../core/text/ErrorCode';
import { getLanguage } from '../core/text/LanguageManager';
import { STAGES } from '../mainscene/campaign/rules';
import { GuideDefinition } from '../mainscene/tutorial/tables';
import { RoleData } from '../player/RoleData';

/** Ends the automatic fights of the campaign because the player wants that, and tells the player so. */
export function endAutoFights(): void {
  const role = RoleData.instance;
  if (!role.endFights()) return;
  role.fightsByHand = true;
  ErrorCode.addLanguage(getLanguage(1003336 /* 自动挑战已停止 */));
}

/** After a victory in a fight that the player has begun, the next fights begin by themselves again. */
export function goOnAfterVictory(): void {
  const role = RoleData.instance;
  // In the first city, automatic fights wait until the tutorial has shown them.
  const isKnown = role.dungeonId > STAGES || GuideDefinition.instance.isGuideComplete(Guides.autoFight);
  const isWanted = isKnown && isOpen(Functions.autoFight) && !role.fightsByHand;
  if (isWanted && !role.autoFight && !role.isMaxDungeonId) role.heldFights = true;
}

/** Tells players after a defeat that the automatic fights go on once they have won again. */
export const tellLost = (): void => ErrorCode.addLanguage(getLanguage(1017020 /* 自动挑战先停下，… */));
