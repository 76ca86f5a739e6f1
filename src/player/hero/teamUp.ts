import { Functions } from '../../config/functions';
import { isRaisedTogether } from '../../config/together';
import { isOpen } from '../../core/feature';
import { getLanguage } from '../../core/text/LanguageManager';
import { beastChoices, beastsToFeed } from '../../growth/beasts/beastChoices';
import { ShenBingData } from '../../growth/weapons/ShenBingData';
import { ChoicePanel } from '../../widgets/dialogs/ChoicePanel';
import { EquipData } from '../equip/EquipData';
import { RoleData } from '../RoleData';
import type { Gift } from './helpOnRoad';
import { pillChoices, starChoices } from './heroChoices';
import { raise } from './raise';
import { NOBODY } from './rules';
import { gainOfSharing } from './teamGrowth';

/** First stage at which players are asked who gets what is scarce: newcomers have other things to learn. */
const FIRST_STAGE = 50;
/**
 * Least gain of a favourite who is offered, in parts of what sharing brings. Whoever is needed for the next fight is
 * offered in any case.
 */
const LEAST_SHARE = 2 / 3;
/** Least gain for which it is asked who gets the pills, in parts of the line-up's power. */
const FELT_SHARE = 0.005;
/** Nobody is asked where one gift brings the next victory this many times as near as any other. */
const CLEAR_FACTOR = 2;

/** Who gets what can go only one way. */
interface Question {
  asks: number;
  gifts: Gift[];
  /** The power that it brings when everybody gets a part. */
  shared?: number;
  /** All else grows in any case. */
  keep: () => void;
}

/**
 * What the next tap asks: first who gets the stones for stars or, where there are none, the pills for training; or else which
 * beast is fed.
 */
const nextQuestion = (): Question | undefined =>
  RoleData.instance.dungeonId > FIRST_STAGE ? (aboutStars() ?? aboutPills() ?? aboutBeasts()) : undefined;

/**
 * Raises the whole line-up. What is scarce can go only one way, and the player decides which; where a defeat has told who needs
 * it, that one gets it at once.
 */
export function raiseTeam(): void {
  const question = nextQuestion();
  const neediest = question && neediestOf(question.gifts);
  if (neediest) neediest.choose();
  else if (question) ask(question);
  else raise();
}

function ask({ asks, gifts, shared, keep }: Question): void {
  const share = shared && { text: getLanguage(1011655 /* 全队平分 战力+… */, shared), choose: () => raise() };
  ChoicePanel.instance.show(getLanguage(asks), gifts, share || undefined, keep);
}

function aboutStars(): Question | undefined {
  const gifts = isOpen(Functions.heroStars) ? starChoices((favourite) => raise({ favourite })) : [];
  const shared = Math.floor(gainOfSharing());
  if (!isReal(gifts) || gifts.every(({ gain, mark }) => gain < LEAST_SHARE * shared && !mark)) return undefined;
  // Stones for a single star can't be shared.
  const isSharing = gifts.every(({ gain }) => Math.floor(gain) !== shared);
  return {
    asks: 1011650 /* 升星石给谁？ */,
    gifts,
    shared: isSharing ? shared : undefined,
    keep: () => raise({ favourite: NOBODY }),
  };
}

function aboutPills(): Question | undefined {
  const [fed, ...others] = beastsToFeed();
  // Which beast is fed is the greater question.
  if (others.length) return undefined;
  const beast = fed?.beast;
  const gifts = pillChoices((favourite) => raise({ favourite, beast }));
  const isFelt = gifts.some(({ gain }) => gain >= FELT_SHARE * RoleData.instance.power);
  return isReal(gifts) && isFelt ? { asks: 1016800 /* 培养丹给谁… */, gifts, keep: () => raise({ beast }) } : undefined;
}

function aboutBeasts(): Question | undefined {
  const gifts = beastChoices();
  return gifts.length ? { asks: 1013621 /* 圣灵喂给谁？ */, gifts, keep: () => raise() } : undefined;
}

/** How much nearer the next victory comes when the player decides rightly who gets what is scarce: only who is asked about can. */
export const sparedByChoice = (): number => Math.max(0, ...(nextQuestion()?.gifts ?? []).map(({ spared }) => spared));

const isReal = (gifts: Gift[]): boolean => gifts.length > 1;

/** Whoever is alone, or needed by far the most, gets it all. */
const neediestOf = (gifts: Gift[]): Gift | undefined =>
  gifts.find((one) => gifts.every((other) => other === one || one.nearer > CLEAR_FACTOR * other.nearer));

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
