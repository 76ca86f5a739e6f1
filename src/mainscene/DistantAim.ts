import { getLanguage } from '../core/text/LanguageManager';
import { lacquer } from '../core/ui/style';
import { TAP } from '../engine/component';
import { image, label } from '../engine/kit';
import { type HeroVo, heroesIn, newHero } from '../player/hero/HeroVo';
import { RoleData } from '../player/RoleData';
import { setHero, showDetail } from '../widgets/heroes/heroCells';
import { BattleDefinition } from './campaign/tables';
import type { MainScenePanel } from './MainScenePanel';

/** Those who join in the first city are told of on the map. */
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

/** Whom the player doesn't know yet of those who wait on the road, and how many stages away. */
function nextCompanion(): { kind: number; stages: number } | undefined {
  const { dungeonId, heroList } = RoleData.instance;
  const known = new Set(heroList.map(({ heroId }) => heroId));
  for (const { id, city_reward } of BattleDefinition.instance.rewardIds) {
    const kind = id >= dungeonId ? heroesIn(city_reward).find((one) => !known.has(one)) : undefined;
    if (kind) return { kind, stages: id - dungeonId + 1 };
  }
  return undefined;
}

/** What one plays for over days: the next hero who waits on the road. A tap tells of them. */
export class DistantAim {
  private hero?: HeroVo;

  constructor(private its: MainScenePanel) {
    its.watch(RoleData.instance, ['dungeonId', 'update'], () => this.show());
    its.aimGroup.touchChildren = false;
    its.aimGroup.on(TAP, () => this.hero && showDetail(this.hero));
  }

  show(): void {
    const { aimGroup, aimFrame, aimPic, aimName, aimWay } = this.its;
    const next = RoleData.instance.dungeonId >= FIRST ? nextCompanion() : undefined;
    aimGroup.visible = !!next;
    if (!next) return;
    if (this.hero?.heroId !== next.kind) this.hero = newHero(next.kind);
    const { hero } = this;
    setHero(aimName, aimFrame, hero);
    aimPic.source = `${hero!.pic}_png`;
    aimWay.text = getLanguage(1011662 /* {0}关后归队 */, next.stages);
  }
}
