import { getRewards } from '../../config/formats/rewards';
import type { ItemVo } from '../../config/tables/ItemDefinition';
import { UI_ID_BACKPACK } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { getLanguage } from '../../core/text/LanguageManager';
import { AutoUtil } from '../../core/util/AutoUtil';
import { BagUseEvent2 } from '../../player/bag/BagEvents';
import { type HeroVo, heroesIn } from '../../player/hero/HeroVo';
import { callingOf, Jobs } from '../../player/hero/rules';
import { takeOver } from '../../player/lineUp/choosePlace';
import { bestPlaceOf, type Joiner } from '../../player/lineUp/joiners';
import { RoleData } from '../../player/RoleData';
import { type Choice, ChoicePanel } from '../../widgets/dialogs/ChoicePanel';
import { skillText } from '../../widgets/heroes/heroTexts';

// Boxes with heroes, of which the player can choose one.

/** Texts that say in a word what heroes of a calling do in a fight. */
const callings: Record<number, number> = {
  [Jobs.fighter]: 1019452 /* 主攻 */,
  [Jobs.guard]: 1019453 /* 挡刀 */,
  [Jobs.healer]: 1019454 /* 治伤 */,
};

/** How many heroes the cards of an invitation have room for. */
const GUESTS = 4;

/** Whether a box is an invitation: it holds nothing but heroes, and no more than there is room for. */
export function isInvitation({ reward }: ItemVo): boolean {
  const { length } = heroesIn(reward);
  return length > 0 && length <= GUESTS && getRewards(reward).length === length;
}

/** Asks the player to choose one of the heroes in the box. */
export function openInvitation(box: ItemVo): void {
  const choices = (getRewards(box.reward) as HeroVo[]).map((guest, index): Choice => {
    const place = bestPlaceOf(guest);
    return {
      name: guest.name,
      quality: guest.quality,
      portrait: `${guest.pic}_l`,
      mark: getLanguage(callings[callingOf(guest.job)]),
      step: guest.intro2,
      use: guest.intro,
      gain: place?.gain ?? 0,
      question: questionFor(guest, place),
      choose: () => invite(box, index, guest, place?.before),
    };
  });
  ChoicePanel.instance.show(getLanguage(1009304 /* 请谁同行？ */), choices);
}

/**
 * The question before the choice, which can't be undone. It says what the hero can do, and how much he would help the
 * line-up now.
 */
function questionFor({ name, skill_hero }: HeroVo, { before, gain = 0 }: Partial<Joiner> = {}): string {
  return [
    skillText(skill_hero),
    before && getLanguage(1010203 /* 接过{0}的一切… */, before.name, AutoUtil.getNumberStr1(gain)),
    getLanguage(1009305 /* 请{0}同行？其… */, name),
  ]
    .filter(Boolean)
    .join('\n\n');
}

/** Takes the hero out of the box, and lets him replace the hero whom the question has named. */
function invite({ itemId }: ItemVo, index: number, { heroId }: HeroVo, before: HeroVo | undefined): void {
  const used = () => {
    const guest = RoleData.instance.getChooseHeros().find((hero) => hero.heroId === heroId);
    if (guest && before) takeOver(guest, before);
  };
  MvcEventDispatcher.dispatch(UI_ID_BACKPACK, new BagUseEvent2({ useMap: itemId, num: [1], index: [index], used }));
}
