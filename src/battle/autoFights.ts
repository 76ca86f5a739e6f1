import { Functions } from '../config/functions';
import { Guides } from '../config/guides';
import { isOpen } from '../core/feature';
import { ErrorCode } from '../core/text/ErrorCode';
import { getLanguage } from '../core/text/LanguageManager';
import { STAGES } from '../mainscene/campaign/rules';
import { GuideDefinition } from '../mainscene/tutorial/tables';
import { RoleData } from '../player/RoleData';

/** The player no longer wants the campaign's fights to begin by themselves, and hears of it. */
export function endAutoFights(): void {
  const role = RoleData.instance;
  if (!role.endFights()) return;
  role.fightsByHand = true;
  ErrorCode.addLanguage(getLanguage(1003336 /* 自动挑战已停止 */));
}

/** Behind a victory that the player has begun the next fights begin by themselves, as they did before a defeat has ended that. */
export function goOnAfterVictory(): void {
  const role = RoleData.instance;
  // In the first city they wait until the player has tried them.
  const isKnown = role.dungeonId > STAGES || GuideDefinition.instance.isGuideComplete(Guides.autoFight);
  const isWanted = isKnown && isOpen(Functions.autoFight) && !role.fightsByHand;
  if (isWanted && !role.autoFight && !role.isMaxDungeonId) role.heldFights = true;
}

/** Tells behind a defeat that automatic fights wait: they go on once the player has won. */
export const tellLost = (): void => ErrorCode.addLanguage(getLanguage(1017020 /* 自动挑战先停下，… */));
