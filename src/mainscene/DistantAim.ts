import { nextCityReward, TargetData } from '../activity/targets/TargetData';
import { getRewards, withCount } from '../config/formats/rewards';
import { CORE } from '../core/constants';
import type { IItemDisplay } from '../core/hooks';
import { MvcEventDispatcher } from '../core/mvc/events';
import { getLanguage } from '../core/text/LanguageManager';
import { lacquer } from '../core/ui/style';
import { UIUtil } from '../core/util/UIUtil';
import { TAP } from '../engine/component';
import { image, label } from '../engine/kit';
import { type HeroVo, heroesIn, newHero } from '../player/hero/HeroVo';
import { RoleData } from '../player/RoleData';
import { ShowRewardPanel } from '../widgets/dialogs/ShowRewardPanel';
import { frameOf, iconOf, tint } from '../widgets/goods/itemCells';
import { setHero, showDetail } from '../widgets/heroes/heroCells';
import { TargetBattleDrawEvent } from './campaign/GuaJiXQEvents';
import { STAGES } from './campaign/rules';
import { BattleDefinition } from './campaign/tables';
import { showFace } from './face';
import type { MainScenePanel } from './MainScenePanel';

/** The first stage at which this shows: heroes who join in the first city are told of on the map. */
const FIRST = 41;

const face = { x: 8, y: 10, width: 46, height: 46, touchEnabled: false };
const line = { x: 58, width: 86, align: 'center', fit: true, touchEnabled: false } as const;

/** Below the map. */
export const aimPart = lacquer(
  'aimGroup',
  { x: 473, y: 346, width: 155, height: 66, visible: false },
  image('aimFrame', face),
  image('aimPic', face),
  label('aimName', { look: 'count', size: 20, y: 8, ...line }),
  label('aimWay', { look: 'gain', size: 18, y: 34, ...line }),
);

interface Companion {
  kind: number;
  /** Stages still to be won; 0 for who has come and waits to be welcomed. */
  stages: number;
}

/** The next hero who joins on the road and whom the player doesn't have yet. */
function nextCompanion(): Companion | undefined {
  const { dungeonId, heroList } = RoleData.instance;
  const known = new Set(heroList.map(({ heroId }) => heroId));
  for (const { id, city_reward } of BattleDefinition.instance.rewardIds) {
    const [kind] = id > TargetData.instance.hasRewardId ? heroesIn(city_reward) : [];
    if (kind && id < dungeonId) return { kind, stages: 0 };
    if (kind && !known.has(kind)) return { kind, stages: id - dungeonId + 1 };
  }
  return undefined;
}

/** The next chest on the road: the first thing in it, and the stages still to be won. */
function nextChest(): { goods: IItemDisplay; stages: number } | undefined {
  const { dungeonId } = RoleData.instance;
  const next = BattleDefinition.instance.list.find(({ id, gk_reward }) => id >= dungeonId && gk_reward);
  const [goods] = getRewards(next?.gk_reward);
  return goods && { goods, stages: next!.id - dungeonId + 1 };
}

/**
 * What one plays for over days: the next hero who waits on the road or, where the map above names that one already or more
 * than a city lies between, the next chest. A tap tells of them, or welcomes who has come.
 */
export class DistantAim {
  private hero?: HeroVo;
  private goods?: IItemDisplay;

  constructor(private its: MainScenePanel) {
    its.watch(RoleData.instance, ['dungeonId', 'update'], () => this.show());
    its.watch(TargetData.instance, ['update'], () => this.show());
    its.aimGroup.touchChildren = false;
    its.aimGroup.on(TAP, () => this.follow());
  }

  show(): void {
    const { aimGroup, aimFrame, aimPic, aimName, aimWay } = this.its;
    const next = RoleData.instance.dungeonId >= FIRST ? nextCompanion() : undefined;
    aimGroup.visible = !!next;
    if (!next) return;
    const isOnMap = next.stages > 0 && heroesIn(nextCityReward()?.city_reward).includes(next.kind);
    const chest = isOnMap || next.stages > STAGES ? nextChest() : undefined;
    this.goods = chest?.goods;
    if (chest) {
      this.showChest(chest);
      return;
    }
    if (this.hero?.heroId !== next.kind) this.hero = newHero(next.kind);
    setHero(aimName, undefined, this.hero);
    showFace(aimFrame, aimPic, this.hero);
    aimWay.text = next.stages
      ? getLanguage(1011662 /* {0}关后归队 */, next.stages)
      : getLanguage(1011667 /* 来了！迎接 */);
    UIUtil.showMcFlash(aimGroup, next.stages ? '' : 'task_effect', { name: 'due', x: 78, y: 33, scale: 0.7 });
  }

  private showChest({ goods, stages }: { goods: IItemDisplay; stages: number }): void {
    const { aimGroup, aimFrame, aimPic, aimName, aimWay } = this.its;
    aimFrame.source = frameOf(goods.quality);
    aimFrame.visible = true;
    aimPic.source = iconOf(goods);
    aimName.text = withCount(goods);
    tint(aimName, goods.quality);
    aimWay.text = getLanguage(1012462 /* {0}关后到手 */, stages);
    UIUtil.showMcFlash(aimGroup, '', { name: 'due', x: 78, y: 33, scale: 0.7 });
  }

  private follow(): void {
    if (this.goods) ShowRewardPanel.instance.show(this.goods);
    else if (nextCompanion()?.stages) showDetail(this.hero!);
    else {
      // Rewards of the road are taken in their order: another may come first.
      const next = nextCityReward();
      if (next) MvcEventDispatcher.dispatch(CORE, new TargetBattleDrawEvent({ id: next.id }));
    }
  }
}
