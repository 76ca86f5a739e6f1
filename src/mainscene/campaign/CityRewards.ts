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
import { paper } from '../../core/ui/style';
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

/** The clip that shows an item; all others share one. */
const clips: Record<number, string> = { 101: 'tupodan_mc', 104: 'peiyuan_mc' };
const clipOf = (reward: IItemDisplay): string =>
  reward instanceof UnitVo ? reward.pic : (clips[reward instanceof ItemVo ? reward.itemId : 0] ?? 'juexing_mc');

const BESIDE = -30;
const sheet = { y: -4, width: 286, height: 168 };

export const rewardParts = bundle(
  // Its left half is the reward on show, above its button.
  group(
    'group',
    { x: BESIDE, bottom: 212, height: 160 },
    paper({ ...sheet, x: 58 }),
    richLabel('note0', {
      look: 'onPaper',
      size: 20,
      x: 172,
      y: 8,
      width: 152,
      height: 144,
      align: 'center',
      verticalAlign: 'middle',
      fit: true,
      touchEnabled: false,
    }),
    area('drawBtn', { x: 130 - 70, y: 139 - 30, width: 140, height: 60 }),
  ),
  group(
    'group1',
    { x: 326, bottom: 212, height: 160 },
    paper({ ...sheet, x: 0 }),
    image('gnenbg', { x: 14, y: 36, width: 88, height: 88, touchEnabled: false }),
    label('gnen', { look: 'headingOnPaper', size: 24, x: 110, y: 44, width: 156, fit: true, touchEnabled: false }),
    label('gnen1', { look: 'noteOnPaper', x: 110, y: 80, width: 156, height: 70, fit: true, touchEnabled: false }),
  ),
);

/** The strip below the map: the next reward of a city, and the next function that the way opens. */
export class CityRewards {
  constructor(private its: GuaJiXQModule) {
    its.group1.on(TAP, () => this.tellFunction());
    its.drawBtn.on(TAP, () => this.claim());
    UIUtil.showMc(its.drawBtn, 'drawBtn', { x: 70, y: 30 });
  }

  show(): void {
    const { its } = this;
    const { dungeonId, isMaxDungeonId } = RoleData.instance;
    this.showFunction();
    its.chest.visible = GuaJiXQData.instance.getReward() || cityRewardWaits();
    const next = nextCityReward();
    its.group.visible = !(isMaxDungeonId && next && next.id >= dungeonId);
    const [reward] = getRewards(next?.city_reward);
    its.note0.visible = !!reward;
    const clip = reward ? clipOf(reward) : '';
    const isHero = reward instanceof UnitVo;
    const place = isHero ? { x: 116, y: 112, scale: 0.8 } : { x: 128, y: 72 };
    UIUtil.showMc(its.group, clip, { name: 'reward', index: 1, ...place });
    // Weapons reach far beside a hero.
    Object.assign(its.note0, isHero ? { x: 182, width: 142 } : { x: 172, width: 152 });
    its.drawBtn.visible = cityRewardWaits();
    if (!next || !reward) return;
    its.note0.markup = `${getLanguage(1002524, next.name + next.subtitle)}<font color="#b21d00">${withCount(reward)}</font>`;
  }

  claim(): void {
    const next = nextCityReward();
    if (next) MvcEventDispatcher.dispatch(CORE, new TargetBattleDrawEvent({ id: next.id }));
    for (const group of Guides.moreGuests) tellFeatures('guideStep', group, 1);
  }

  private showFunction(): void {
    const { its } = this;
    const next = FunDefinition.instance.find(GuaJiXQData.instance.getBattle()?.function ?? 0);
    its.group1.visible = !!next;
    // What stands alone stands in the middle.
    its.group.x = next ? BESIDE : BESIDE + 149;
    if (!next) return;
    its.gnen.text = next.name;
    its.gnen1.text = next.note;
    its.gnenbg.source = `tipBtn_json.fun_${next.id}`;
  }
  private tellFunction(): void {
    const fun = FunDefinition.instance.find(GuaJiXQData.instance.getBattle()?.function ?? 0);
    if (fun) GuaJiRwPanel.instance.show(fun);
  }
}
