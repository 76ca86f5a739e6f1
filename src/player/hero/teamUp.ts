import { Functions } from '../../config/functions';
import { isRaisedTogether } from '../../config/together';
import { UI_ID_EQUIP, UI_ID_ROLE } from '../../core/constants';
import { isOpen } from '../../core/feature';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { getLanguage } from '../../core/text/LanguageManager';
import { ChoicePanel } from '../../widgets/dialogs/ChoicePanel';
import { EquipData } from '../equip/EquipData';
import { EquipOnAllEvent } from '../equip/EquipEvents';
import { RoleData } from '../RoleData';
import { TeamUpEvent } from './HeroEvents';
import { NOBODY } from './rules';
import { starChoices } from './starChoices';
import { TeamUpPanel } from './TeamUpPanel';
import { gainOfSharing } from './teamGrowth';

/** Newcomers have other things to learn. */
const FAMILIAR = 80;

/** Raises the whole line-up by all that it can pay, and shows what has grown. */
function raise(favourite?: number): void {
  wearBetter();
  MvcEventDispatcher.dispatch(
    UI_ID_ROLE,
    new TeamUpEvent({ favourite, celebrate: (before, steps) => TeamUpPanel.instance.show(before, steps) }),
  );
}

/** Better pieces of the bag go on first, and take over what was done for the old ones. */
function wearBetter(): void {
  const taken = new Set<number>();
  for (const { id: hid } of RoleData.instance.onRearHeroList) {
    const equipts = EquipData.instance.getBetterEquips(hid);
    // Two may want the same piece.
    if (!equipts.length || equipts.some((piece) => taken.has(piece))) continue;
    for (const piece of equipts) taken.add(piece);
    MvcEventDispatcher.dispatch(UI_ID_EQUIP, new EquipOnAllEvent({ equipts, hid }));
  }
}

/** Raises the whole line-up, too, but asks first who shall get the stones for stars: they are scarce. */
export function raiseTeam(): void {
  const isAsked = isOpen(Functions.heroStars) && RoleData.instance.dungeonId > FAMILIAR;
  const choices = isAsked ? starChoices(raise) : [];
  if (choices.length < 2) {
    raise();
    return;
  }
  const shared = Math.floor(gainOfSharing());
  // Where sharing brings most, there is nothing to decide, unless somebody is needed for the next fight.
  if (choices.every(({ gain, mark }) => gain < shared && !mark)) {
    raise();
    return;
  }
  // Stones for a single star can't be shared.
  const isSharing = choices.every(({ gain }) => Math.floor(gain) !== shared);
  ChoicePanel.instance.show(
    getLanguage(1011650 /* 升星石给谁？ */),
    choices,
    isSharing ? { text: getLanguage(1011655 /* 全队平分 战力+… */, shared), choose: () => raise() } : undefined,
    // All else grows in any case.
    () => raise(NOBODY),
  );
}

/** Whether a hero would gain a level or an advance by it, or a piece a row of levels. */
export function canRaiseTeam(): boolean {
  const { onRearHeroList, canupList } = RoleData.instance;
  return (
    isRaisedTogether() &&
    (EquipData.instance.canLevelFelt ||
      onRearHeroList.some(({ id }) => {
        const { canLvUp, canAdvanced, takesHero } = canupList[id] ?? {};
        return canLvUp || (canAdvanced && !takesHero);
      }))
  );
}
