import type { PointData } from 'pixi.js';
import { MonsterGroupDefinition } from '../../battle/tables';
import { EffectUtil } from '../../core/anim/EffectUtil';
import { getLanguage } from '../../core/text/LanguageManager';
import { ListRenderer } from '../../core/ui/ListRenderer';
import { bubble, well } from '../../core/ui/style';
import { UIUtil } from '../../core/util/UIUtil';
import { assign } from '../../engine/assign';
import { group, label, progressBar } from '../../engine/kit';
import { skin, skinned } from '../../engine/skin';
import { UnitDefinition } from '../../player/hero/tables';
import type { UnitVo } from '../../player/hero/UnitVo';
import { showFigure } from '../../widgets/heroes/figure';
import { BossData } from '../bosses/BossData';
import { Kind, MiJingData, type PointVo, positionOf, type SpotVo } from './MiJingData';
import { MiJingPosDefinition } from './tables';

const CELL = { width: 106, height: 120 };
/** Place of the map's point in this cell, and below it the place of a figure's feet. */
const POINT = { x: 53, y: 110 };
const FEET = { x: 53, y: 114 };
const MOST_HEIGHT = 124;
/** Pixels outside a point in which a tap still hits it. */
const TAP_MARGIN = 16;

const middle = { top: 0, bottom: 2, align: 'center', verticalAlign: 'middle', fit: true } as const;

const MiJingRenderSkin = skin(
  'MiJingRenderSkin',
  CELL,
  group('stand', { ...CELL, touchEnabled: false, touchChildren: false }),
  progressBar('hp', { x: 15, y: -16, width: 76, height: 16, fill: 'red', visible: false }),
  well(
    'plate',
    { x: -12, y: 128, width: 130, height: 32, visible: false },
    label('nameLb', { look: 'value', size: 20, left: 10, right: 10, ...middle }),
  ),
  bubble(
    'speech',
    { x: -22, y: -74, width: 150, height: 52, visible: false },
    label('words', { look: 'onPaper', size: 20, left: 12, right: 12, ...middle, bottom: 10 }),
  ),
);

/** The leader of a group of monsters, who is the first one. */
export const leaderOfGroup = (group: number): UnitVo =>
  UnitDefinition.instance.getMonster(
    BossData.instance.getBossID(MonsterGroupDefinition.instance.getVo(group).group_config),
  );

/** Kinds of points where the leader of the monsters stands. */
export const fighters: number[] = [Kind.general, Kind.guard, Kind.exit];
const cities = ['city_wu', 'city_wei', 'city_shu'];
/** State of a point that shows nothing except a boss. */
const EMPTY = 3;
/** Seconds until a figure speaks. */
const CALL_AT = 9;
/** Seconds until the figure stops speaking and begins to count again. */
const CALL_END = 15;

/** What stands at a point: a figure, or the name of a clip. */
export function looksOf(type: SpotVo): Pick<UnitVo, 'pic' | 'pic_size'> | string {
  const isAwake = type.id === Kind.summoning && !!type.showBoss;
  if (fighters.includes(type.id) || isAwake) return leaderOfGroup(type.monsterId);
  if (type.id === Kind.summoning) return 'shilong';
  return type.id === Kind.city ? (cities[leaderOfGroup(type.monsterId).country] ?? cities[0]) : (type.pic ?? '');
}

/** A point of the map, with what stands there. */
export class MiJingRender extends skinned(ListRenderer<PointVo>, MiJingRenderSkin) {
  /** Seconds since the figure has last spoken. */
  private seconds = 0;
  private isKnown = false;

  constructor() {
    super();
    this.touchChildren = false;
    this.renderable = false;
  }

  override containsPoint({ x, y }: PointData): boolean {
    return x >= -TAP_MARGIN && x < CELL.width + TAP_MARGIN && y >= -TAP_MARGIN && y < CELL.height + 2 * TAP_MARGIN;
  }

  /** Draws the point only while it is in view. Its figure is loaded when it is first in view. */
  set inView(inView: boolean) {
    this.renderable = inView;
    // The point may be in view before the server has sent what is there.
    if (inView && this.data && !this.isKnown) this.bring();
  }

  protected refresh(): void {
    const { pos, type } = this.data;
    const { x, y } = positionOf(pos);
    this.position.set(x - POINT.x, y - POINT.y);
    this.zIndex = y;
    this.label = `point${pos.point_id}`;
    this.speech.visible = false;
    this.seconds = 0;
    this.showHealth(type);
    const name = this.nameOf(type);
    this.plate.visible = !!name;
    this.nameLb.text = name;
    this.isKnown = false;
    if (this.renderable) this.bring();
  }

  private showHealth({ id, showBoss, hp = 0, maxHp = 0 }: SpotVo): void {
    const isBeaten = id === Kind.exit && MiJingData.instance.isNext;
    const fights = (fighters.includes(id) && !isBeaten) || (id === Kind.summoning && !!showBoss);
    this.hp.visible = fights && maxHp > 0 && hp !== maxHp;
    assign(this.hp, { maximum: maxHp, value: hp });
  }

  private nameOf({ id, showBoss }: SpotVo): string {
    const { battleNum, isNext, isLast, nextStage } = MiJingData.instance;
    if (id === Kind.summoning) return showBoss && battleNum ? getLanguage(1007716 /* 第{0}战 */, battleNum) : '';
    if (id !== Kind.exit || isLast) return '';
    if (!isNext) return getLanguage(1007706 /* 秘境出口 */);
    return nextStage ? getLanguage(1007715 /* 下一处秘境 */) : '';
  }

  private bring(): void {
    this.isKnown = true;
    const { pos, type } = this.data;
    const { battleNum, isNext, isLast, nextStage, myPos } = MiJingData.instance;
    const isExit = type.id === Kind.exit;
    const isBare = (isExit && (isNext || isLast)) || (pos.point_type === EMPTY && type.id !== Kind.summoning);
    const looks = isBare ? '' : looksOf(type);
    if (typeof looks === 'string') UIUtil.showMc(this.stand, looks, { ...FEET, name: 'figure' })?.scale.set(1);
    else {
      // Figures look towards the player.
      const looksRight = positionOf(MiJingPosDefinition.instance.getVo(myPos)).x > positionOf(pos).x;
      showFigure(this.stand, looks, { ...FEET, room: MOST_HEIGHT, looksRight });
    }
    const light = { x: POINT.x, y: POINT.y - 40, index: 0 };
    UIUtil.showMcFlash(this.stand, isExit && isNext && nextStage ? 'heidongchu' : '', { ...light, name: 'eft1' });
    const isAwake = type.id === Kind.summoning && !!type.showBoss && !!battleNum;
    UIUtil.showMcFlash(this.stand, isAwake ? 'baiyan' : '', { ...light, name: 'eft' });
  }

  /** Called each second. From time to time, the figure speaks for a few seconds. */
  showYY(): void {
    const { type } = this.data;
    if (!type.intro || (type.id === Kind.exit && MiJingData.instance.isNext)) return;
    this.seconds = (this.seconds || Math.floor(Math.random() * 10)) + 1;
    this.words.text = type.intro;
    this.speech.visible = this.seconds >= CALL_AT && this.seconds < CALL_END;
    if (this.seconds >= CALL_END) this.seconds = 0;
  }

  /** Shows the flash with which a find opens. */
  showeEff(): void {
    const { x, y } = this.toGlobal({ x: 50, y: 83 });
    EffectUtil.showEft('wpcx', x, y);
  }
}
