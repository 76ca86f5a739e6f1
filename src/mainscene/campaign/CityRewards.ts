/*
 * Fills the two cards below the campaign's map, and handles taps on them. `CityRewards` has no
 * parts of its own: `rewardParts` goes into the skin of `GuaJiXQModule`, and the class works on
 * the fields that the map gets from it. The map calls `show` on each refresh. A tap on the button
 * sends a claim, whose reply raises `TargetData.update`, and so leads back to `show`.
 */
import { cityRewardWaits, nextCityReward } from '../../activity/targets/TargetData';
import { getRewards, withCount } from '../../config/formats/rewards';
import { Guides } from '../../config/guides';
import { FunDefinition } from '../../config/tables/FunDefinition';
import { ItemVo } from '../../config/tables/ItemDefinition';
import { CORE } from '../../core/constants';
import { tellFeatures } from '../../core/feature';
import type { IItemDisplay } from '../../core/hooks';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { getLanguage } from '../../core/text/LanguageManager';
import { MARGIN, paper, SCREEN } from '../../core/ui/style';
import { UIUtil } from '../../core/util/UIUtil';
import { TAP } from '../../engine/component';
import { area, group, image, label, richLabel } from '../../engine/kit';
import { bundle } from '../../engine/skin';
import { UnitVo } from '../../player/hero/UnitVo';
import { RoleData } from '../../player/RoleData';
import { GuaJiRwPanel } from './GuaJiRwPanel';
import { GuaJiXQData } from './GuaJiXQData';
import { TargetBattleDrawEvent } from './GuaJiXQEvents';
import type { GuaJiXQModule } from './GuaJiXQModule';

/** The clip for an item. Items without one of their own share a clip. */
const clips: Record<number, string> = { 101: 'tupodan_mc', 104: 'peiyuan_mc' };
/**
 * Units bring their own picture. Items are looked up by id, so 101 gives `tupodan_mc`, and 102
 * falls back to `juexing_mc`. Other rewards use the key 0, which isn't in the table, and get the
 * shared clip too.
 */
const clipOf = (reward: IItemDisplay): string =>
  reward instanceof UnitVo ? reward.pic : (clips[reward instanceof ItemVo ? reward.itemId : 0] ?? 'juexing_mc');

/** Two cards side by side. Each has a picture on the left, and words in the middle of the rest. */
const CARD = { width: 304, height: 148, bottom: 212 };
const PICTURE = { x: 68, y: 72 };
const words = { x: 126, width: 158, touchEnabled: false } as const;
/** Height of the words, and their height above a reward's button. The picture beside them stays free. */
const WORDS = { alone: CARD.height - 28, above: 74 };
const sheet = { x: 0, width: CARD.width, height: CARD.height };

/**
 * The names given here become fields of the map, such as `map.group` and `map.drawBtn`. Renaming a
 * part means changing `CityRewards` as well.
 */
export const rewardParts = bundle(
  group(
    'group',
    { ...CARD, x: MARGIN },
    paper(sheet),
    richLabel('note0', {
      look: 'onPaper',
      size: 20,
      ...words,
      x: 120,
      width: 164,
      y: 12,
      height: WORDS.alone,
      align: 'center',
      verticalAlign: 'middle',
    }),
    area('drawBtn', { x: 135, y: 82, width: 140, height: 60 }),
  ),
  group(
    'group1',
    { ...CARD, right: MARGIN },
    paper(sheet),
    image('gnenbg', { x: 24, y: 28, width: 88, height: 88, touchEnabled: false }),
    label('gnen', { look: 'headingOnPaper', size: 24, ...words, y: 42, fit: true }),
    label('gnen1', { look: 'noteOnPaper', ...words, y: 78, fit: true }),
  ),
);

/** The strip below the map: the next reward of a city, and the next function that the way opens. */
export class CityRewards {
  /**
   * Uses parts of the map at once, so the map must have created its children before. Listeners are
   * added here and not in `show`, which runs many times and would add them again.
   */
  constructor(private map: GuaJiXQModule) {
    map.group1.on(TAP, () => this.tellFunction());
    map.drawBtn.on(TAP, () => this.claim());
    UIUtil.showMc(map.drawBtn, 'drawBtn', { x: 70, y: 30 });
  }

  show(): void {
    const { map } = this;
    const { dungeonId, isMaxDungeonId } = RoleData.instance;
    this.showFunction();
    map.chest.visible = GuaJiXQData.instance.getReward();
    const next = nextCityReward();
    // At the end of the campaign, the card goes away if the next reward belongs to the last stage
    // or a later one. With 90 as the last stage, a reward at 90 hides the card, and one at 80 that
    // is still open keeps it.
    map.group.visible = !(isMaxDungeonId && next && next.id >= dungeonId);
    // The card has room for one thing, so it shows just the first reward of the city.
    const [reward] = getRewards(next?.city_reward);
    map.note0.visible = !!reward;
    const clip = reward ? clipOf(reward) : '';
    const place = reward instanceof UnitVo ? { x: 60, y: 124, scale: 0.58 } : PICTURE;
    UIUtil.showMc(map.group, clip, { name: 'reward', index: 1, ...place });
    const waits = cityRewardWaits();
    map.drawBtn.visible = waits;
    // The words are centred in their height. It shrinks from 120 to 74 when the button is there,
    // which moves them up and out of its way.
    map.note0.height = WORDS[waits ? 'above' : 'alone'];
    // Without a reward the words are hidden already, so their old text can stay.
    if (!next || !reward) return;
    // “{0} 得”
    map.note0.markup = `${getLanguage(1002524, next.name + next.subtitle)}<font color="#b21d00">${withCount(reward)}</font>`;
  }

  /**
   * The guide's steps are told on the tap itself, without waiting for the server's reply.
   */
  private claim(): void {
    const next = nextCityReward();
    if (next) MvcEventDispatcher.dispatch(CORE, new TargetBattleDrawEvent({ id: next.id }));
    for (const lesson of Guides.cityRewards) tellFeatures('guideStep', lesson, 1);
  }

  /**
   * At the end of the campaign `getBattle` gives nothing, and 0 is looked up instead. If no
   * function is found, the right card hides and the left one moves to the middle: on a screen 640
   * wide, to x = (640 - 304) / 2 = 168.
   */
  private showFunction(): void {
    const { map } = this;
    const next = FunDefinition.instance.find(GuaJiXQData.instance.getBattle()?.function ?? 0);
    map.group1.visible = !!next;
    // A single card stands in the middle.
    map.group.x = next ? MARGIN : (SCREEN.width - CARD.width) / 2;
    if (!next) return;
    map.gnen.text = next.name;
    map.gnen1.text = next.note;
    map.gnenbg.source = `tipBtn_json.fun_${next.id}`;
  }
  /**
   * Looks up the function again on each tap, so the dialog fits the player's present stage.
   */
  private tellFunction(): void {
    const fun = FunDefinition.instance.find(GuaJiXQData.instance.getBattle()?.function ?? 0);
    if (fun) GuaJiRwPanel.instance.show(fun);
  }
}
