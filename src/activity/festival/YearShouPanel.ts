/*
 * Shows the beast, its health, the chests and three buttons that throw crackers at it. A throw
 * sends a request; the reply changes YearShouData, whose counters start the flight of the cracker,
 * the rage of the beast and then a full redraw. The state is also asked for on opening and at
 * intervals after that. Single taps lock the buttons until the redraw, while a held button goes on
 * by itself until it is released, the crackers run out or a new beast comes.
 */
import { Boards } from '../../config/boards';
import { getRewards } from '../../config/formats/rewards';
import { Halls } from '../../config/halls';
import { tuned } from '../../config/loading/ConfigDefinition';
import { GoodsDefinition } from '../../config/tables/GoodsDefinition';
import { HDRankRewardDefinition } from '../../config/tables/HDRankRewardDefinition';
import { Tuning } from '../../config/tuning';
import { EffectUtil } from '../../core/anim/EffectUtil';
import type { MovieClip } from '../../core/anim/MovieClip';
import { UI_ID_YEARSHOU } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { countDays } from '../../core/time/countdown';
import { ListRenderer } from '../../core/ui/ListRenderer';
import { amount, BOTTOM_BAR, clockWell, lacquer, SCREEN } from '../../core/ui/style';
import { UIPanel } from '../../core/ui/UIComponent';
import { AutoUtil } from '../../core/util/AutoUtil';
import { UIUtil } from '../../core/util/UIUtil';
import { assign } from '../../engine/assign';
import { closest, TAP, TOUCH_BEGIN, TOUCH_END, TOUCH_END_OUTSIDE, type Touch } from '../../engine/component';
import { button, group, image, label, list, progressBar } from '../../engine/kit';
import { row } from '../../engine/layouts';
import { escapeMarkup } from '../../engine/markup';
import { each, skin, skinned } from '../../engine/skin';
import { stopTweens, tween } from '../../engine/tween';
import { RoleData } from '../../player/RoleData';
import { RulePanel } from '../../widgets/dialogs/RulePanel';
import { ShowRwPanel } from '../../widgets/dialogs/ShowRwPanel';
import { ABOVE_TABS } from '../../widgets/events/EventPanel';
import { rewardCell } from '../../widgets/goods/itemCells';
import { RankPop } from '../../widgets/ranks/RankPop';
import type { Ranked } from '../../widgets/ranks/RankRow';
import { RewardTiers, tierOf } from '../../widgets/ranks/RewardTiers';
import { ActivityData } from '../hub/ActivityData';
import type { TaskBoxVo } from '../targets/tables';
import { crackers, YearShouData, type yearShouInfo } from './YearShouData';
import { YearShouEvent, YearShouEvent1, YearShouPHEvent, YearShouRwEvent } from './YearShouEvents';

/**
 * The message for a throw without crackers of that kind.
 */
const NO_CRACKERS = 100223 /* 爆竹不够了 */;
/** Milliseconds between two throws while a button is held. */
const THROW_INTERVAL = 500;
/** Milliseconds between two requests for the beast's state. */
const POLL_INTERVAL = 10_000;
/**
 * The key under which a held button waits for its next throw. All three buttons share it, and
 * releasing one calls the wait off.
 */
const HOLD_TIMER = 'hold';

const BEAST = { x: 320, y: 386, scale: 0.48 };
/** Where crackers burst, from the upper left corner of the beast's street. */
const HIT_PLACE = { x: 300, y: 230 };
/** Where news begin. They rise by 100 pixels, into the space above the beast. */
const NEWS_Y = 430;
const BUTTON_TOP = 566;
/**
 * The left edge of the button for kind k: 53, 233 and 413. With buttons 168 wide this leaves 12
 * pixels between them. The purses and the cracker's starting point use the same columns.
 */
const buttonX = (k: number): number => 53 + k * 180;
/** Milliseconds that a cracker flies. */
const THROW_TIME = 320;
/** Milliseconds for which a beast rages after a hit. */
const RAGE_TIME = 300;

/**
 * A chest with its first reward and the number of beasts it needs. Its children take no touches,
 * so a tap lands on the chest itself, from which the panel reads the box.
 */
class Chest extends skinned(
  ListRenderer<TaskBoxVo>,
  skin(
    'ChestSkin',
    { width: 98, height: 108, touchChildren: false },
    rewardCell('cell', { x: 16, y: 0, scaleX: 0.72, scaleY: 0.72 }),
    image('linq', { source: 'kit_json.hook', x: 26, y: 12, width: 46, height: 46 }),
    label('needed', { look: 'count', y: 81, width: 98, align: 'center' }),
  ),
) {
  protected refresh(): void {
    const data = YearShouData.instance;
    [this.cell.data] = getRewards(this.data.reward);
    this.needed.text = getLanguage(1007203 /* {0}只 */, this.data.value);
    // The hook marks an opened chest and the effect below marks one that is due. isDue excludes
    // claimed chests, so the two do not appear together.
    this.linq.visible = data.isClaimed(this.data) && this.data.value <= data.jshNum;
    UIUtil.showMcFlash(this, data.isDue(this.data) ? 'lqtx' : '', { name: 'due', x: 49, y: 33, scale: 0.72 });
  }
}

/**
 * The type parameter keeps the name as a literal, so that the skin can offer a field of exactly
 * that name. The same holds for purse.
 */
const side = <N extends string>(name: N, y: number, textId: number) =>
  button(name, { right: 12, y, width: 126, height: 56, kind: 'second', textId });

const purse = <N extends string>(name: N, k: number) =>
  amount(name, { x: buttonX(k) + 16, y: 530, icon: `${crackers[k]}_png` });

/**
 * The captions of the three buttons are consecutive text ids that begin with 1007207, so the
 * button for k = 2 uses 1007209. The names count0 to count2 and btn0 to btn2 are put together from
 * k in the class below, so they have to keep this form.
 */
const YearShouPanelSkin = skin(
  'YearShouPanelSkin',
  { ...SCREEN, touchThrough: true },
  image({ source: '260_bg_jpg', centerY: 0, touchEnabled: false }),
  // The window's tabs stand on this picture, if there are any.
  image({ source: '260_json.yard', x: 140, bottom: BOTTOM_BAR + 14, width: 400, height: 112, touchEnabled: false }),
  lacquer(
    { x: 12, y: 104, width: 470, height: 126 },
    label('damage', { look: 'body', size: 20, x: 20, y: 14, width: 260, fit: true }),
    label('chased', { look: 'gain', size: 20, right: 20, y: 14, width: 160, align: 'right', fit: true }),
    progressBar('hp', { x: 20, y: 48, width: 430, height: 28, fill: 'red' }),
    label('lb2', { look: 'count', x: 20, y: 86, width: 430, fit: true, textId: 1007220 /* 赶跑年兽，开宝箱… */ }),
  ),
  clockWell('time', { x: 14, y: 240, width: 206 }),
  side('recordBtn', 104, 1007204 /* 排行 */),
  side('rewardBtn', 166, 1007205 /* 奖励 */),
  side('ruleBtn', 228, 1007206 /* 规则 */),
  group(
    'grpBot',
    { left: 0, right: 0, bottom: ABOVE_TABS, height: 640, touchThrough: true },
    group('street', { width: 640, height: 400 }),
    lacquer({ left: 12, right: 12, y: 404, height: 118 }),
    progressBar('rate', { x: 90, y: 477, width: 490, height: 14 }),
    list('boxes', { x: 82, y: 410, itemRenderer: () => Chest, layout: row({ hgap: 2 }) }),
    purse('count0', 0),
    purse('count1', 1),
    purse('count2', 2),
    each('btn', crackers.length, (k) =>
      button('btn', {
        x: buttonX(k),
        y: BUTTON_TOP,
        width: 168,
        height: 72,
        kind: k === 2 ? 'main' : 'second',
        textId: 1007207 /* 小爆竹… */ + k,
      }),
    ),
    image('cracker', { width: 60, height: 60, visible: false, touchEnabled: false }),
  ),
);

/**
 * Turns an entry of the beast's ranking into the form that the ranking window takes. The damage
 * can have a fraction, which is cut off.
 */
const rankedOf = ({ rank, name, sid, score, picture }: yearShouInfo): Ranked => ({
  rank,
  name,
  note: `S${sid}`,
  value: Math.floor(score),
  picture,
});

/** The beast of the New Year, and three kinds of crackers to drive it off. */
export class YearShouPanel extends skinned(UIPanel, YearShouPanelSkin) {
  /**
   * Set by update and used by rage. It is undefined until the first state has been drawn.
   */
  private beast?: MovieClip;
  /** The kind of the last cracker. */
  private thrown = 0;

  protected override childrenCreated(): void {
    super.childrenCreated();
    const data = YearShouData.instance;
    this.watch(data, ['update'], this.update);
    this.watch(data, ['gongjupdate'], this.hit);
    // A reply that arrives after the window was closed must not open it again, so it is redrawn
    // only while it has a parent.
    this.watch(data, ['phupdate'], () => RankPop.instance.parent && this.showRanking());
    this.watch(data, ['xingxupdate'], this.showNews);
    this.display(RoleData.instance, crackers, this.showPurses);
    for (let k = 0; k < crackers.length; k++) this.arm(k);
    // Opens at once with the ranking known so far. The reply then raises phupdate, and the watcher
    // above fills in the new one.
    this.recordBtn.on(TAP, () => {
      this.showRanking();
      MvcEventDispatcher.dispatch(UI_ID_YEARSHOU, new YearShouPHEvent());
    });
    this.rewardBtn.on(TAP, () =>
      RewardTiers.instance.show(
        getLanguage(1007205 /* 奖励 */),
        HDRankRewardDefinition.instance.getListVo(Boards.yearBeast).map(tierOf),
        getLanguage(1007215 /* 活动结束时按伤害… */),
      ),
    );
    this.ruleBtn.on(TAP, () => RulePanel.instance.show(1007221 /* 1. 爆竹越大，… */));
    this.boxes.on(TAP, ({ target }: Touch) => {
      const box = closest(target, Chest)?.data;
      if (!box) return;
      // A chest that is due is claimed. One that is out of reach or already opened shows its
      // contents instead.
      if (data.isDue(box)) MvcEventDispatcher.dispatch(UI_ID_YEARSHOU, new YearShouRwEvent({ num: box.id }));
      else ShowRwPanel.instance.show(box.reward, { title: getLanguage(1007222 /* 宝箱奖励 */), isPreview: true });
    });
  }

  override show(hall: number = Halls.yearBeast): void {
    super.show();
    // A hall without an entry in actList gives an undefined end time instead of throwing.
    const { endTime } = ActivityData.instance.actList[hall] ?? {};
    countDays(this.time, endTime, { before: 1007212 /* 剩余 */, days: 1007213 /* {0}… */, end: 1007214 /* 年兽已… */ });
    this.ask();
  }

  private ask(): void {
    MvcEventDispatcher.dispatch(UI_ID_YEARSHOU, new YearShouEvent());
  }

  /**
   * Draws the whole state. It runs after a reply to a request for the state or for a chest, after
   * a refused throw, and when a cracker has burst.
   */
  private update(): void {
    // Polling begins here and not in show, so it starts once a first state has arrived.
    this.repeat(POLL_INTERVAL, () => this.ask(), 'ask');
    this.cracker.visible = false;
    // Ends the lock that a single tap has put on the buttons.
    this.enable(true);
    const { hp, shangHnum, jshNum, mc } = YearShouData.instance;
    this.damage.text = getLanguage(1007201 /* 累计伤害 {0} */, Math.floor(shangHnum));
    this.chased.text = getLanguage(1007202 /* 驱赶 {0} 只 */, jshNum);
    const full = tuned(Tuning.yearBeastHealth);
    assign(this.hp, { maximum: full, value: hp, text: `${hp}/${full}` });
    const { boxes } = YearShouData;
    this.boxes.dataProvider = boxes;
    // The first chest whose number is not yet reached, or -1 if all are. This and the sum below
    // need the boxes in ascending order of value.
    const next = boxes.findIndex(({ value }) => jshNum < value);
    const last = boxes[next - 1]?.value ?? 0;
    // The bar has one equal step for each chest, whatever the distance between their numbers. With
    // chests at 10, 30 and 60 and 20 beasts driven off, next is 1, last is 10 and the part is 10 /
    // 20 = 0.5, so the bar stands at 1.5 of 3. When all chests are reached the part is 0 and the
    // bar is full.
    const part = next < 0 ? 0 : (jshNum - last) / (boxes[next].value - last);
    assign(this.rate, { maximum: boxes.length, value: (next < 0 ? boxes.length : next) + part, text: '' });
    this.beast = UIUtil.showMc(this.street, mc, { name: 'beast', ...BEAST });
  }

  private showPurses(): void {
    for (const [k, kind] of crackers.entries()) {
      this[`count${k as 0 | 1 | 2}`].text = AutoUtil.getNumberStr(RoleData.instance[kind]);
    }
  }

  /** A tap throws one cracker, and a button that is held throws one after the other. */
  private arm(k: number): void {
    // A press of 200 milliseconds ends before the first wait is over, so only the tap throws. A
    // press of 1200 throws at 500 and at 1000, and its release calls off the third.
    const button = this[`btn${k}`];
    let isHeld = false;
    const throwNext = () =>
      this.after(
        THROW_INTERVAL,
        () => {
          // Set before the throw and even if that fails, so that the tap which follows the release
          // does not throw once more.
          isHeld = true;
          // The chain goes on only after a successful throw. Without crackers or with a new beast
          // it ends here.
          if (this.throw(k)) throwNext();
        },
        HOLD_TIMER,
      );
    button.on(TOUCH_BEGIN, () => {
      isHeld = false;
      // This press is meant for the new beast, so the throws can go on.
      YearShouData.instance.bol = false;
      throwNext();
    });
    // The finger can leave the button before it is lifted, so both endings have to stop the
    // throws.
    for (const end of [TOUCH_END, TOUCH_END_OUTSIDE]) button.on(end, () => this.callOff(HOLD_TIMER));
    // After a single cracker the buttons wait until the player has seen its effect.
    button.on(TAP, () => !isHeld && this.throw(k) && this.enable(false));
  }
  /**
   * Switches all three buttons together, since a tap on one has to block the others as well.
   */
  private enable(enabled: boolean): void {
    for (let k = 0; k < crackers.length; k++) this[`btn${k}`].enabled = enabled;
  }

  /** Returns whether a button that is held can throw again. */
  private throw(k: number): boolean {
    if (RoleData.instance[crackers[k]] < 1) {
      ErrorCode.addCode(NO_CRACKERS);
      return false;
    }
    // The last throw brought a new beast. A held button stops here, so that no crackers are spent
    // on it before the player presses again.
    if (YearShouData.instance.bol) return false;
    // The server counts the kinds from 1, while k begins at 0.
    MvcEventDispatcher.dispatch(UI_ID_YEARSHOU, new YearShouEvent1({ num: k + 1 }));
    // The reply does not say which kind was thrown, so hit takes it from here.
    this.thrown = k;
    return true;
  }

  /** Shows the cracker, the beast's reaction and the damage. */
  private hit(): void {
    const { shangHnum1 } = YearShouData.instance;
    const { cracker, thrown } = this;
    // A damage that equals one of the tuned values is an ordinary hit. Any other number is
    // announced as a critical one, in green and with an extra word.
    const isUsual = Tuning.crackerDamage.some((id) => tuned(id) === shangHnum1);
    // The image is shared by all throws, so a flight still under way is stopped before the next
    // one begins.
    stopTweens(cracker);
    // The cracker is 60 wide and the button 168, so 54 from the button's edge puts it in the
    // middle.
    assign(cracker, { source: `${crackers[thrown]}_png`, x: buttonX(thrown) + 54, y: BUTTON_TOP, visible: true });
    tween<typeof cracker>(cracker)
      .to(HIT_PLACE, THROW_TIME)
      .call(() => {
        // Everything from here on waits for the burst: the health falls and the buttons return
        // only when the cracker has arrived. The text with the damage, further down, appears at
        // once.
        this.rage();
        EffectUtil.showEft(`bianpao_${'abc'[thrown]}`, HIT_PLACE.x, HIT_PLACE.y, { parent: this.street });
        this.update();
      });
    const text = `${getLanguage(1007216 /* 伤害 */)} ${isUsual ? '' : getLanguage(1007210 /* 暴击 */)}-${shangHnum1}`;
    ErrorCode.addLanguage(text, {
      size: 26,
      color: isUsual ? '#ffffff' : '#18ff00',
      at: { y: 360, in: this },
    });
  }

  private rage(): void {
    this.beast?.gotoAndPlay('gongji', 0, 1);
    // Returns the beast to its resting animation. The figure is looked up again at that moment,
    // because the redraw after a hit can have replaced it.
    this.after(RAGE_TIME, () => this.beast?.gotoAndPlay('daiji'), 'calm');
  }

  private showNews(): void {
    // The first entry is the player's name and the second is the key of the goods. Without a name
    // nothing is shown.
    const [name, coding] = YearShouData.instance.anyXX;
    if (!name) return;
    // The name is escaped so that special characters in it show as plain text and are not read as
    // markup.
    const text = getLanguage(1007211 /* {0} 赶跑… */, escapeMarkup(name), GoodsDefinition.instance.getVo(coding).name);
    // The news stand above the beast, so as not to cover its face.
    ErrorCode.addLanguage(text, { at: { y: NEWS_Y, in: this } });
  }

  private showRanking(): void {
    const { phlist, mayVo } = YearShouData.instance;
    // A player without a rank, or with rank 0, gets no row of their own.
    const ownRow = mayVo?.rank ? { ...rankedOf(mayVo), most: 100 } : undefined;
    RankPop.instance.show(getLanguage(1007204 /* 排行 */), phlist.map(rankedOf), ownRow, {
      note: 1007219 /* 伤害越高，名次越… */,
      place: 1007204 /* 排行 */,
      value: 1007217 /* 伤害 */,
      nobody: 1007218 /* 尚未上榜 */,
    });
  }
}
