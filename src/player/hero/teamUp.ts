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

/**
 * From this stage on, players choose who gets materials that only one can get. Newcomers have other things to learn.
 */
const FIRST_STAGE = 50;
/**
 * A hero is offered if the gain is at least this share of the gain of sharing. Heroes whom the next fight needs are
 * always offered.
 */
const LEAST_SHARE = 2 / 3;
/** Players are asked about the pills if these bring at least this share of the line-up's power. */
const FELT_SHARE = 0.005;
/** If one gift brings the next victory more than this many times as near as any other, players aren't asked. */
const CLEAR_FACTOR = 2;

/** A question about who gets materials that only one can get. */
interface Question {
  asks: number;
  gifts: Gift[];
  /** The power that the materials bring if everybody gets a part. */
  shared?: number;
  /** Keeps the materials. Everything else grows all the same. */
  keep: () => void;
}

/**
 * The next question for the player. Stones for stars come first, then the pills for training, and then the food for
 * beasts.
 */
const nextQuestion = (): Question | undefined =>
  RoleData.instance.dungeonId > FIRST_STAGE ? (aboutStars() ?? aboutPills() ?? aboutBeasts()) : undefined;

/**
 * Raises the whole line-up. The player first chooses who gets the materials that only one can get. If the last defeat
 * shows clearly who needs them, nobody is asked.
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
  // If the stones pay for one star only, they can't be shared.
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
  // If several beasts could be fed, the question about them comes first.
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

/**
 * The power by which the next victory comes nearer if the player gives the materials to the right hero. It is 0 if no
 * question comes up.
 */
export const sparedByChoice = (): number => Math.max(0, ...(nextQuestion()?.gifts ?? []).map(({ spared }) => spared));

const isReal = (gifts: Gift[]): boolean => gifts.length > 1;

/** The gift to make without a question: the only one, or by far the most helpful. */
const neediestOf = (gifts: Gift[]): Gift | undefined =>
  gifts.find((one) => gifts.every((other) => other === one || one.nearer > CLEAR_FACTOR * other.nearer));

/** Whether the button that raises the team has a red dot. Only noticeable steps count, such as a hero's level. */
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
