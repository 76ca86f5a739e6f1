/*
 * Carries out what the end of a walk brings. arriveAt picks a handler by the kind of the point,
 * and the handler opens a panel, raises an update flag in MiJingData or triggers the event at
 * once. Handlers made with tellsFirst look at spot.sign to decide between the story panel and the
 * event. The exit alone can pass the player on to leaveForNext, which checks the level before it
 * sends MiJingEvent2.
 */
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { RoleData } from '../../player/RoleData';
import { Alert } from '../../widgets/dialogs/Alert';
import { MiJingTshPanel3 } from './MiJingBlessings';
import { ask, trigger } from './MiJingCommands';
import { Kind, MiJingData, type SpotVo } from './MiJingData';
import { MiJingTshPanel, MiJingTshPanel1 } from './MiJingEventPanels';
import { MiJingEvent2 } from './MiJingEvents';
import { MiJingShopPanel } from './MiJingShopPanel';
import type { MiJingVo } from './tables';

// What happens at the end of a walk.

/** Leads to the next stage. With `asks`, the player has to agree first. */
export function leaveForNext({ lord_level }: MiJingVo, asks: boolean): void {
  const go = () => ask(new MiJingEvent2());
  // The level is checked before the question, so a player who is too low never sees the dialog.
  // With a lord_level of 40, level 39 gets the message and level 40 goes on.
  if (RoleData.instance.level < lord_level) ErrorCode.addLanguage(getLanguage(1003278 /* 达到{0}级才… */, lord_level));
  else if (asks) Alert.instance.show(getLanguage(1007705 /* 守关者已经倒下，… */), go);
  else go();
}

/** Tells the point's story and its price first. If the price is paid already, the event begins at once. */
const tellsFirst = (then: () => void) => (spot: SpotVo) => (spot.sign ? then() : MiJingTshPanel1.instance.show(spot));
const tells = (spot: SpotVo): void => MiJingTshPanel1.instance.show(spot);
const sendSquad = (): void => {
  MiJingData.instance.topUpdate = true;
};
const sendOne = (): void => {
  MiJingData.instance.topUpdate1 = true;
};

function exit(): void {
  const { isNext, nextStage } = MiJingData.instance;
  // Until isNext is set, the exit raises the same flag as a guard. After that it leads on without
  // asking, or does nothing if no next stage is known.
  if (!isNext) sendSquad();
  else if (nextStage) leaveForNext(nextStage, false);
}

const arrivals: Record<number, (spot: SpotVo) => void> = {
  [Kind.general]: tellsFirst(sendOne),
  [Kind.city]: tellsFirst(sendSquad),
  [Kind.cave]: tellsFirst(trigger),
  [Kind.village]: tellsFirst(trigger),
  [Kind.chest]: trigger,
  [Kind.lockedChest]: trigger,
  [Kind.guard]: sendSquad,
  [Kind.signpost]: tells,
  [Kind.spring]: tells,
  [Kind.shop]: () => MiJingShopPanel.instance.show(),
  [Kind.exit]: exit,
  [Kind.summoning]: (spot) => (spot.showBoss ? MiJingTshPanel.instance.show(spot) : tells(spot)),
  [Kind.altar]: (spot) => MiJingTshPanel3.instance.show(spot),
};

export function arriveAt(kind: number, spot: SpotVo | undefined): void {
  // Kinds without a handler are passed over silently, as is a missing spot.
  if (spot) arrivals[kind]?.(spot);
}
