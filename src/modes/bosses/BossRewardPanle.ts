/*
 * Fills one shared popup with three groups of rewards for a boss, taken from the reward table and
 * from the boss's own row. Rows of the table count for a boss if type and boss_level match. A rank
 * range marks a reward by place, and a row without one is for everyone who took part. Because the
 * same instance is shown again for other bosses, show sets the lists and the changing texts
 * afresh.
 */
import { getRewards } from '../../config/formats/rewards';
import { DropVo } from '../../config/tables/DropDefinition';
import type { IItemDisplay } from '../../core/hooks';
import { getLanguage } from '../../core/text/LanguageManager';
import { Dialog } from '../../core/ui/Dialog';
import { popup } from '../../core/ui/popup';
import { heading, paperInner, rowList, SCREEN, scrollList } from '../../core/ui/style';
import { TAP } from '../../engine/component';
import { label } from '../../engine/kit';
import { row } from '../../engine/layouts';
import { single } from '../../engine/single';
import { bundle, skin, skinned } from '../../engine/skin';
import { showTappedItem } from '../../widgets/dialogs/ShowRewardPanel';
import { BossRWRender } from '../../widgets/goods/itemCells';
import { TierRow } from '../../widgets/ranks/RewardTiers';
import { BossData } from './BossData';
import { Bosses } from './rules';
import type { PeopleBossVo, WorldBossVo } from './tables';

/**
 * Paper with a list in a row on it, y being the top of the paper. At y 470 the paper reaches down
 * to 574 and the list goes from 477 to 569.
 */
const items = <S extends string, L extends string>(y: number, bar: S, name: L) =>
  bundle(
    paperInner({ y, height: 104 }),
    scrollList(bar, name, {
      x: 30,
      y: y + 7,
      width: 520,
      height: 92,
      itemRenderer: () => BossRWRender,
      layout: row({ hgap: 14 }),
    }),
  );

const BossRewardPanleSkin = skin(
  'BossRewardPanleSkin',
  SCREEN,
  popup(
    'panel',
    { height: 816, textId: 1001809 /* 首领奖励 */, close: 'btn' },
    heading('lb', { y: 48, textId: 1001810 /* 排名奖励 */ }),
    rowList('bar', 'list', { y: 88, height: 336, itemRenderer: () => TierRow }),
    heading('lb0', { y: 432, textId: 1001807 /* 参与奖励 */ }),
    items(470, 'bar0', 'forAll'),
    label('chance', { look: 'noteOnPaper', x: 420, y: 512, width: 130, align: 'right', touchEnabled: false }),
    heading('lb1', { y: 582, textId: 1001808 /* 击杀奖励 */ }),
    items(620, 'bar1', 'forLast'),
    label('hint', { look: 'noteOnPaper', left: 20, right: 20, y: 732, align: 'center' }),
  ),
);

/** Shows the rewards of a boss: by rank, for taking part, and for the last blow. */
export class BossRewardPanle extends skinned(Dialog, BossRewardPanleSkin) {
  static get instance(): BossRewardPanle {
    return single(BossRewardPanle);
  }

  protected override childrenCreated(): void {
    super.childrenCreated();
    for (const list of [this.list, this.forAll, this.forLast]) list.on(TAP, showTappedItem);
  }

  /**
   * The type can be left out for the world boss. For a boss in the open it has to be passed, as
   * the rows would otherwise be searched under Bosses.world.
   */
  override show(boss: PeopleBossVo | WorldBossVo, type: number = Bosses.world): void {
    super.show();
    const rows = BossData.instance.bossList3.filter((one) => one.type === type && one.boss_level === boss.boss_level);
    const places = rows.filter(({ rank_min, rank_max }) => rank_min && rank_max);
    this.list.dataProvider = places.map(({ rank_min, rank_max, reward }) => ({
      first: rank_min,
      last: rank_max,
      reward,
    }));
    this.bar.scrollV = 0;
    // Kept as parsed, since the chance further down is read from the DropVo itself, which shownOf
    // replaces with its contents.
    const forAll = getRewards(rows.find(({ rank_min, rank_max }) => !rank_min && !rank_max)?.reward);
    // A random reward takes one place here, with the first thing it can give. The list for the
    // last blow shows everything it can give.
    this.forAll.dataProvider = forAll.flatMap((one) => shownOf(one).slice(0, 1));
    const chance = forAll.findLast((one) => one instanceof DropVo)?.pro;
    this.chance.text = chance ? getLanguage(1007749 /* 概率{0} */, `${chance}%`) : '';
    // The presence of the key decides, even if its value is empty.
    const kill = 'play_reward' in boss ? boss.play_reward : boss.reward;
    this.forLast.dataProvider = getRewards(kill).flatMap(shownOf);
    const more = type === Bosses.open ? `\n${getLanguage(1001841 /* 首领倒下时，排名… */)}` : '';
    this.hint.text = getLanguage(1001842 /* 奖励在首领倒下或… */) + more;
  }
}

/** For a random reward, this returns what it can give. */
const shownOf = (item: IItemDisplay): IItemDisplay[] =>
  item instanceof DropVo ? getRewards(item.client_reward) : [item];
