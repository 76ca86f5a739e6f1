import { Functions } from '../../config/functions';
import { isRaisedTogether } from '../../config/together';
import { isOpen } from '../../core/feature';
import { getLanguage } from '../../core/text/LanguageManager';
import { beastChoices, beastsToFeed } from '../../growth/beasts/beastChoices';
import { callings } from '../../growth/beasts/rules';
import { ShenBingData } from '../../growth/weapons/ShenBingData';
import { ChoicePanel } from '../../widgets/dialogs/ChoicePanel';
import { EquipData } from '../equip/EquipData';
import { RoleData } from '../RoleData';
import { type Gift, sparedBy } from './helpOnRoad';
import { pillChoices, starChoices } from './heroChoices';
import { raise } from './raise';
import { callingOf, NOBODY } from './rules';
import { favourites, gainOfSharing, pupils } from './teamGrowth';

/** Newcomers have other things to learn. */
const FAMILIAR = 50;
/** A favourite is worth a thought who gains this part of what sharing brings, or is needed for the next fight. */
const WORTH = 2 / 3;
/** Pills are worth a question that make the line-up stronger by this part. */
const FELT = 0.005;
/** Nobody is asked where one gift brings the next victory so many times as near as any other. */
const CLEAR = 2;

/**
 * Raises the whole line-up. What is scarce can go only one way, and the player decides which: first who gets the stones for
 * stars or, where there are none, the pills for training; or else which beast is fed. Where a defeat has told who needs it, that one gets it at once.
 */
export const raiseTeam = (): void => {
  if (!askForStars() && !askForPills() && !askForBeasts()) raise();
};

function askForStars(): boolean {
  const isAsked = isOpen(Functions.heroStars) && RoleData.instance.dungeonId > FAMILIAR;
  const choices = isAsked ? starChoices((favourite) => raise({ favourite })) : [];
  const shared = Math.floor(gainOfSharing());
  if (!isReal(choices) || choices.every(({ gain, mark }) => gain < WORTH * shared && !mark)) return false;
  if (giveToNeediest(choices)) return true;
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

function askForPills(): boolean {
  const { dungeonId, power } = RoleData.instance;
  const [fed, ...others] = beastsToFeed();
  // Which beast is fed is the greater question.
  if (dungeonId <= FAMILIAR || others.length) return false;
  const beast = fed?.beast;
  const choices = pillChoices((favourite) => raise({ favourite, beast }));
  if (!isReal(choices) || choices.every(({ gain }) => gain < FELT * power)) return false;
  if (!giveToNeediest(choices))
    ChoicePanel.instance.show(getLanguage(1016800 /* 培养丹给谁？ */), choices, undefined, () => raise({ beast }));
  return true;
}

function askForBeasts(): boolean {
  const choices = RoleData.instance.dungeonId > FAMILIAR ? beastChoices() : [];
  if (choices.length && !giveToNeediest(choices))
    ChoicePanel.instance.show(getLanguage(1013621 /* 圣灵喂给谁？ */), choices, undefined, () => raise());
  return choices.length > 0;
}

/** How much nearer the next victory comes when the player decides rightly who gets what is scarce. */
export function sparedByChoice(): number {
  const able = [
    ...[...favourites(), ...pupils()].map(({ fighter }) => callingOf(fighter.hero.job)),
    ...beastsToFeed().map(({ beast }) => callings[beast]),
  ];
  return Math.max(0, ...able.map(sparedBy));
}

const isReal = (gifts: Gift[]): boolean => gifts.length > 1;

/** Whoever is alone, or needed by far the most, gets it all. */
function giveToNeediest(gifts: Gift[]): boolean {
  const neediest = gifts.find((one) => gifts.every((other) => other === one || one.nearer > CLEAR * other.nearer));
  neediest?.choose();
  return !!neediest;
}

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
