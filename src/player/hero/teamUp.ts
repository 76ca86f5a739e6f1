import { Functions } from '../../config/functions';
import { isRaisedTogether } from '../../config/together';
import { isOpen } from '../../core/feature';
import { getLanguage } from '../../core/text/LanguageManager';
import { beastChoices, beastsToFeed } from '../../growth/beasts/beastChoices';
import { callings } from '../../growth/beasts/rules';
import { ShenBingData } from '../../growth/weapons/ShenBingData';
import { type Choice, ChoicePanel } from '../../widgets/dialogs/ChoicePanel';
import { EquipData } from '../equip/EquipData';
import { RoleData } from '../RoleData';
import { sparedBy } from './helpOnRoad';
import { raise } from './raise';
import { callingOf, NOBODY } from './rules';
import { starChoices } from './starChoices';
import { favourites, gainOfSharing } from './teamGrowth';

/** Newcomers have other things to learn. */
const FAMILIAR = 50;
/** A favourite is worth a thought who gains this part of what sharing brings, or is needed for the next fight. */
const WORTH = 2 / 3;

/**
 * Raises the whole line-up. What is scarce can go only one way, and the player decides which: first who gets the stones for
 * stars, or else which beast is fed.
 */
export const raiseTeam = (): void => {
  if (!askForStars() && !askForBeasts()) raise();
};

function askForStars(): boolean {
  const isAsked = isOpen(Functions.heroStars) && RoleData.instance.dungeonId > FAMILIAR;
  const choices = isAsked ? starChoices((favourite) => raise({ favourite })) : [];
  const shared = Math.floor(gainOfSharing());
  if (!isReal(choices) || choices.every(({ gain, mark }) => gain < WORTH * shared && !mark)) return false;
  // Stones for a single star can't be shared.
  const isSharing = choices.every(({ gain }) => Math.floor(gain) !== shared);
  ChoicePanel.instance.show(
    getLanguage(1011650 /* 升星石给谁？ */),
    choices,
    isSharing ? { text: getLanguage(1011655 /* 全队平分 战力+… */, shared), choose: () => raise() } : undefined,
    // All else grows in any case.
    () => raise({ favourite: NOBODY }),
  );
  return true;
}

function askForBeasts(): boolean {
  const choices = RoleData.instance.dungeonId > FAMILIAR ? beastChoices() : [];
  // One alone gets it all.
  if (choices.length === 1) choices[0].choose();
  if (isReal(choices)) ChoicePanel.instance.show(getLanguage(1013621), choices, undefined, () => raise());
  return choices.length > 0;
}

/** How much nearer the next victory comes when the player decides rightly who gets what is scarce. */
export function sparedByChoice(): number {
  const able = [
    ...favourites().map(({ fighter }) => callingOf(fighter.hero.job)),
    ...beastsToFeed().map(({ beast }) => callings[beast]),
  ];
  return Math.max(0, ...able.map(sparedBy));
}

const isReal = (choices: Choice[]): boolean => choices.length > 1;

/** Whether a hero would gain a level or an advance by it, or a piece a row of levels. */
export function canRaiseTeam(): boolean {
  const { onRearHeroList, canupList } = RoleData.instance;
  return (
    isRaisedTogether() &&
    (EquipData.instance.canLevelFelt ||
      ShenBingData.instance.canWake ||
      onRearHeroList.some(({ id }) => {
        const { canLvUp, canAdvanced, takesHero } = canupList[id] ?? {};
        return canLvUp || (canAdvanced && !takesHero);
      }))
  );
}
