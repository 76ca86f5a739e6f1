import { getRewards } from '../../config/formats/rewards';
import { some } from '../../config/items';
import { tunedText } from '../../config/loading/ConfigDefinition';
import { DropVo } from '../../config/tables/DropDefinition';
import { GoodsDefinition } from '../../config/tables/GoodsDefinition';
import { Tuning } from '../../config/tuning';
import { EffectUtil } from '../../core/anim/EffectUtil';
import { UI_ID_TIMEHUODONG } from '../../core/constants';
import type { RewardNews } from '../../core/hooks';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { redDot, SCREEN } from '../../core/ui/style';
import { UIPanel } from '../../core/ui/UIComponent';
import { UIUtil } from '../../core/util/UIUtil';
import { assign } from '../../engine/assign';
import { clock } from '../../engine/clock';
import { TAP } from '../../engine/component';
import { button, group, image } from '../../engine/kit';
import { skin, skinned } from '../../engine/skin';
import { ease, tween } from '../../engine/tween';
import { RoleData } from '../../player/RoleData';
import { tellShortage, WITH_ANY_TASK } from '../../widgets/dialogs/GetFromPanel';
import { showTappedItem } from '../../widgets/dialogs/ShowRewardPanel';
import { eventBanner, eventWords, showHead } from '../../widgets/events/EventPanel';
import { showWon } from '../../widgets/events/showWon';
import { BossRWRender } from '../../widgets/goods/itemCells';
import { costLine } from '../../widgets/goods/price';
import { ActivityData } from '../hub/ActivityData';
import { TOKENS_A_DAY } from '../hub/rules';
import { TimeHd7Event } from './TimedEvents';
import { TimeHdData } from './TimeHdData';

const NO_TOKENS = 100222 /* 许愿符不够 */;
/** Milliseconds for which the tree shakes before the request goes out. */
const SHAKE_TIME = 700;
/** Milliseconds from one wish that comes true to the next, and from the last one to the popup with all gifts. */
const LIGHT_TIME = 240;
const LAST_LIGHT_TIME = 700;
/** How faint the other goods are meanwhile. */
const FAINT = 0.4;
/** How high a good jumps on its branch when a wish for it comes true. */
const JUMP = 26;
const CELL_SCALE = 0.68;
/** The name of the light on a good. */
const LIGHT = 'light';
/** Places of the goods on the tree. */
const branches = [
  [245, 173],
  [360, 230],
  [473, 288],
  [559, 366],
  [161, 261],
  [247, 352],
  [361, 382],
  [470, 427],
  [129, 383],
  [20, 430],
];

const deed = { y: 564, width: 220, height: 72 } as const;
/** Left edge of the button for a single wish, beside the other one. */
const LEFT_X = 80;
/** Left edge of the button if it stands alone. */
const MIDDLE_X = 210;

const TimeHd7Skin = skin(
  'TimeHd7Skin',
  { ...SCREEN, touchThrough: true },
  image({ source: 'wishing_jpg', centerY: 0, touchEnabled: false }),
  eventBanner,
  group(
    'grpMid',
    { left: 0, right: 0, centerY: 20, height: 800 },
    image('tree', { source: 'luck_json.tree', y: 82, width: 640, height: 500, touchEnabled: false }),
    group('slots', { y: -70, width: 640, height: 560 }),
    button('btn', { x: LEFT_X, ...deed, kind: 'main' }, redDot()),
    button('allBtn', { x: 340, ...deed, kind: 'second' }),
    costLine('count as onceCost', { x: 140, y: 638, look: 'count' }),
    costLine('count0 as fiveCost', { x: 400, y: 638, look: 'count' }),
  ),
  eventWords,
);

/**
 * A tree with goods. Players make a wish with a ribbon, and the tree gives them one of its goods, which lights up on its
 * branch.
 */
export class TimeHd7 extends skinned(UIPanel, TimeHd7Skin) {
  private hall = 0;
  readonly fruits: BossRWRender[] = [];
  /** Whether a wish is on its way. */
  private isWishing = false;
  /** Whether the tree shows which wishes have come true. */
  private isShining = false;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.allBtn.text = getLanguage(1006332 /* 许愿{0}次 */, 5);
    this.btn.on(TAP, () => this.wish(1));
    this.allBtn.on(TAP, () => this.wish(5));
    this.slots.on(TAP, showTappedItem);
    this.display(TimeHdData.instance, ['timeHd7update'], this.refresh);
    this.watch(RoleData.instance, ['hd_xuyuan'], this.showTokens);
    this.hang();
  }

  override show(hall = this.hall): void {
    this.hall = hall;
    super.show();
    this.darken();
  }

  private hang(): void {
    const [drop] = getRewards(tunedText(Tuning.wishingTree));
    const shown = drop instanceof DropVo ? drop.client_reward : '';
    for (const [k, item] of getRewards(shown).slice(0, branches.length).entries()) {
      const cell = this.slots.addChild(new BossRWRender());
      const [x, y] = branches[k];
      assign(cell, { x, y, scaleX: CELL_SCALE, scaleY: CELL_SCALE, data: item });
      this.fruits.push(cell);
    }
  }

  private refresh(): void {
    this.isWishing = false;
    showHead(this, this.hall, 'wishTree');
    this.showTokens();
  }

  private showTokens(): void {
    const tokens = RoleData.instance.hd_xuyuan;
    this.note.visible = tokens > 0;
    this.btn.text = tokens > 0 ? getLanguage(1006332 /* 许愿{0}次 */, 1) : getLanguage(1013110 /* 去拿许愿符 */);
    this.btn.x = tokens > 0 ? LEFT_X : MIDDLE_X;
    this.allBtn.visible = tokens > 0;
    this.allBtn.refuses = tokens < 5;
    this.onceCost.show(tokens > 0 ? some({ hd_xuyuan: 1 }) : '', true);
    this.fiveCost.show(tokens > 0 ? some({ hd_xuyuan: 5 }) : '', true);
  }

  private again(): RewardNews['more'] {
    const hasMore = RoleData.instance.hd_xuyuan > 0;
    return hasMore ? { deed: getLanguage(1013111 /* 再许1次 */), press: () => this.wish(1) } : undefined;
  }

  /** Lights the goods of all wishes that have come true, one after the other. Then calls `done`. */
  private shine(won: string, done: () => void): void {
    const granted = getRewards(won).flatMap(({ name, num }) => {
      const k = this.fruits.findIndex(({ data }) => data.name === name);
      return k < 0 ? [] : Array<number>(Math.round(num / this.fruits[k].data.num)).fill(k);
    });
    this.isShining = true;
    for (const fruit of this.fruits) fruit.alpha = FAINT;
    for (const [turn, k] of granted.entries()) clock.after(turn * LIGHT_TIME, () => this.lightUp(k));
    clock.after((granted.length - 1) * LIGHT_TIME + LAST_LIGHT_TIME, () => {
      this.isShining = false;
      for (const fruit of this.fruits) fruit.alpha = 1;
      done();
    });
  }
  private lightUp(k: number): void {
    const fruit = this.fruits[k];
    if (fruit.destroyed) return;
    const [, y] = branches[k];
    fruit.alpha = 1;
    UIUtil.showMcFlash(fruit, 'chinaGuang', { name: LIGHT, x: 47, y: 47, scale: 0.9 });
    EffectUtil.showEft('wpcx', 47, 47, { parent: fruit });
    tween<typeof fruit>(fruit)
      .to({ y: y - JUMP }, 90, ease.quadOut)
      .to({ y }, 130, ease.quadIn);
  }
  private darken(): void {
    for (const fruit of this.fruits) UIUtil.showMcFlash(fruit, '', { name: LIGHT });
  }

  private wish(num: 1 | 5): void {
    if (this.isWishing || this.isShining) return;
    if (RoleData.instance.hd_xuyuan < num) {
      const { done = [] } = ActivityData.instance.actList[this.hall] ?? {};
      if (done.length >= TOKENS_A_DAY) ErrorCode.addLanguage(getLanguage(1019200 /* 今天的许愿符都拿… */));
      else tellShortage(GoodsDefinition.instance.getVo('hd_xuyuan'), NO_TOKENS, WITH_ANY_TASK);
      return;
    }
    this.isWishing = true;
    this.darken();
    for (const part of [this.tree, this.slots]) {
      const home = part.x;
      tween<typeof part>(part)
        .to({ x: home - 8 }, 90)
        .to({ x: home + 8 }, 140)
        .to({ x: home - 5 }, 140)
        .to({ x: home }, 120);
    }
    // The view's own timer would stop if the player left, and the wish would be lost.
    const gained = (won: string) => {
      // Two wishes may bring the same, such as 100 and 500 gold, which stand in one cell.
      const isJoined = getRewards(won).length < num;
      const note = isJoined ? getLanguage(1019020 /* {0}个愿望都成… */, num) : undefined;
      this.shine(won, () => showWon(this, won, { more: this.again(), note }));
    };
    clock.after(SHAKE_TIME, () => MvcEventDispatcher.dispatch(UI_ID_TIMEHUODONG, new TimeHd7Event({ num, gained })));
  }
}
