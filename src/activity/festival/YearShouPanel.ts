import { Boards } from '../../config/boards';
import { getRewards } from '../../config/formats/rewards';
import { tuned } from '../../config/loading/ConfigDefinition';
import { GoodsDefinition } from '../../config/tables/GoodsDefinition';
import { Tuning } from '../../config/tuning';
import { EffectUtil } from '../../core/anim/EffectUtil';
import type { MovieClip } from '../../core/anim/MovieClip';
import { growFromMiddle } from '../../core/anim/motion';
import { UI_ID_YEARSHOU } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { SoundManager } from '../../core/sound/SoundManager';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { countDays } from '../../core/time/countdown';
import { ListRenderer } from '../../core/ui/ListRenderer';
import { amount, BOTTOM_BAR, bubble, clockWell, lacquer, SCREEN } from '../../core/ui/style';
import { UIPanel } from '../../core/ui/UIComponent';
import { AutoUtil } from '../../core/util/AutoUtil';
import { UIUtil } from '../../core/util/UIUtil';
import { assign } from '../../engine/assign';
import { closest, TAP, TOUCH_BEGIN, TOUCH_END, TOUCH_END_OUTSIDE, type Touch } from '../../engine/component';
import { button, group, image, label, list, progressBar } from '../../engine/kit';
import { row } from '../../engine/layouts';
import { escapeMarkup } from '../../engine/markup';
import { each, skin, skinned } from '../../engine/skin';
import { ease, stopTweens, tween } from '../../engine/tween';
import { DAY } from '../../engine/units';
import { heroesIn } from '../../player/hero/HeroVo';
import { RoleData } from '../../player/RoleData';
import { GetFromPanel, showSources, WITH_ANY_TASK } from '../../widgets/dialogs/GetFromPanel';
import { RulePanel } from '../../widgets/dialogs/RulePanel';
import { ShowRwPanel } from '../../widgets/dialogs/ShowRwPanel';
import { ABOVE_TABS, deedOf } from '../../widgets/events/EventPanel';
import { rewardCell } from '../../widgets/goods/itemCells';
import { RankPop } from '../../widgets/ranks/RankPop';
import type { Ranked } from '../../widgets/ranks/RankRow';
import { RewardTiers, tierOf } from '../../widgets/ranks/RewardTiers';
import { wayPast } from '../../widgets/ranks/wayPast';
import { ActivityData } from '../hub/ActivityData';
import { HDRankRewardDefinition } from '../hub/tables';
import type { TaskBoxVo } from '../targets/tables';
import { beastHunts } from './rules';
import { crackers, YearShouData, type yearShouInfo } from './YearShouData';
import { YearShouEvent, YearShouEvent1, YearShouPHEvent, YearShouRwEvent } from './YearShouEvents';

const NO_CRACKERS = 100223 /* 爆竹不够了 */;
/** Milliseconds between two throws while a button is held. */
const THROW_INTERVAL = 500;
/** Milliseconds between two requests for the beast's state. */
const POLL_INTERVAL = 10_000;
const HOLD_TIMER = 'hold';

const BEAST = { x: 236, y: 386, scale: 0.48 };
/** Where crackers burst, from the upper left corner of the beast's street. */
const HIT_PLACE = { x: 300, y: 230 };
/** Places for the damage of crackers. They are used in turn, so that players can read each number. */
const DAMAGE_PLACES = [
  { x: 210, y: 360 },
  { x: 40, y: 400 },
  { x: 390, y: 400 },
];
/** Where news begin. They rise by 100 pixels, into the space above the beast. */
const NEWS_Y = 430;
const BUTTON_WIDTH = 146;
const BUTTON_TOP = 566;
const buttonX = (k: number): number => 14 + k * (BUTTON_WIDTH + 9);
/** Milliseconds in which a cracker rises above its button. There it waits for the server's answer. */
const LIGHTING_TIME = 160;
/** Milliseconds that a cracker flies. */
const THROW_TIME = 320;
/** Milliseconds from an answer to the next throw, while all crackers are thrown. */
const NEXT_THROW_DELAY = 360;
/** Milliseconds from an answer to the next throw if a new beast has come, so that players see it first. */
const NEW_BEAST_DELAY = 1500;
/** Milliseconds for which a beast rages or cowers after a hit. */
const RAGE_TIME = 600;
/** Size of the burst of a cracker that the beast fears. */
const GREAT_BURST = 1.8;
/** How far a frightened beast leaps. */
const LEAP = { back: 46, up: 54 };
/** Milliseconds from the burst until a beast that was driven off begins to run. */
const START_DELAY = 260;
/** Milliseconds in which the beast runs away. */
const FLIGHT_TIME = 620;
/** Milliseconds from the burst until the next beast begins to come. */
const NEXT_DELAY = 480;
/** Milliseconds in which the next beast comes. */
const COMING_TIME = 560;
/** Pixels from the middle of the street to a place where the beast is out of sight. */
const OUT_OF_SIGHT = 660;
const DUST_SCALE = { scaleX: 2.6, scaleY: 2.6 };

class Chest extends skinned(
  ListRenderer<TaskBoxVo>,
  skin(
    'ChestSkin',
    { width: 98, height: 96, touchChildren: false },
    rewardCell('cell', { x: 16, y: 0, scaleX: 0.72, scaleY: 0.72 }),
    image('linq', { source: 'kit_json.hook', x: 26, y: 12, width: 46, height: 46 }),
    label('lb as needed', { look: 'count', y: 72, width: 98, align: 'center' }),
  ),
) {
  protected refresh(): void {
    const data = YearShouData.instance;
    [this.cell.data] = getRewards(this.data.reward);
    this.needed.text = getLanguage(1007203 /* {0}只 */, this.data.value);
    this.linq.visible = data.isClaimed(this.data) && this.data.value <= data.jshNum;
    UIUtil.showMcFlash(this, data.isDue(this.data) ? 'lqtx' : '', { name: 'due', x: 49, y: 34 });
  }
}

const side = <N extends string>(name: N, y: number, textId: number) =>
  button(name, { right: 12, y, width: 126, height: 56, kind: 'second', textId });

const purse = <N extends string>(name: N, k: number) =>
  amount(name, { x: buttonX(k) + 12, y: 530, width: 126, icon: `${crackers[k]}_png` });

const YearShouPanelSkin = skin(
  'YearShouPanelSkin',
  { ...SCREEN, touchThrough: true },
  image({ source: '260_bg_jpg', centerY: 0, touchEnabled: false }),
  // The window's tabs stand on this picture, if there are any.
  image({ source: '260_json.yard', x: 140, bottom: BOTTOM_BAR + 14, width: 400, height: 112, touchEnabled: false }),
  lacquer(
    { x: 12, y: 104, width: 470, height: 126 },
    label('lb as damage', { look: 'body', size: 20, x: 20, y: 14, width: 260, fit: true }),
    label('lb1 as chased', { look: 'gain', size: 20, right: 20, y: 14, width: 160, align: 'right', fit: true }),
    progressBar('hp', { x: 20, y: 48, width: 430, height: 28, fill: 'red' }),
    label('how', { look: 'count', x: 20, y: 86, width: 430, fit: true }),
  ),
  clockWell('time', { x: 14, y: 240, width: 200 }),
  side('recordBtn', 104, 1007204 /* 排行 */),
  side('rewardBtn', 166, 1007205 /* 奖励 */),
  side('ruleBtn', 228, 1007206 /* 规则 */),
  group(
    'grpBot',
    { left: 0, right: 0, bottom: ABOVE_TABS, height: 640, touchThrough: true },
    group('street', { width: 640, height: 400 }),
    bubble(
      'fear',
      { x: 478, y: 64, width: 154, height: 84, visible: false, touchEnabled: false },
      image('feared', { x: 10, y: 10, width: 48, height: 48 }),
      label({ look: 'noteOnPaper', x: 60, y: 10, width: 84, align: 'center', textId: 1019121 /* 最怕 */ }),
      label('fearedName', { look: 'warningOnPaper', size: 22, x: 60, y: 33, width: 84, align: 'center', fit: true }),
    ),
    lacquer({ left: 12, right: 12, y: 404, height: 118 }),
    progressBar('rate', { x: 90, y: 484, width: 490, height: 14 }),
    list('boxes', { x: 82, y: 410, itemRenderer: () => Chest, layout: row({ hgap: 2 }) }),
    purse('count0', 0),
    purse('count1', 1),
    purse('count2', 2),
    each('btn', crackers.length, (k) =>
      button('btn', {
        x: buttonX(k),
        y: BUTTON_TOP,
        width: BUTTON_WIDTH,
        height: 72,
        kind: 'second',
        textId: 1007207 /* 小爆竹… */ + k,
      }),
    ),
    label({
      look: 'count',
      x: buttonX(crackers.length),
      y: 535,
      width: BUTTON_WIDTH,
      align: 'center',
      fit: true,
      textId: 1019122 /* 先扔它最怕的 */,
    }),
    button('allBtn', { x: buttonX(crackers.length), y: BUTTON_TOP, width: BUTTON_WIDTH, height: 72, kind: 'main' }),
    image('img as cracker', { width: 60, height: 60, visible: false, touchEnabled: false }),
  ),
);

/** Says which chest the player can still reach with the crackers of the remaining days. */
function promiseFor(chased: number): string {
  const { boxes, hall } = YearShouData;
  const { perDay } = beastHunts[hall];
  const evenings = Math.ceil(ActivityData.instance.getLastTime(hall) / DAY);
  const inReach = boxes.filter(({ value }) => value > chased && value <= chased + perDay * evenings);
  const most = inReach.at(-1);
  if (!most) return '';
  const last = boxes.at(-1)!;
  const [hero] = heroesIn(last.reward);
  const next = ActivityData.instance.daysUntilNext(hall);
  // Players who have the last chest's hero already don't wait for another one.
  if (RoleData.instance.heroList.some(({ heroId }) => heroId === hero) || (most !== last && !next))
    return getLanguage(1017610 /* 做日常，一晚赶跑… */, perDay, most.value);
  if (most !== last) return getLanguage(1018911 /* 还能开{0}只的… */, most.value, next);
  const needed = Math.ceil((last.value - chased) / perDay);
  return getLanguage(1013618 /* 做日常得爆竹，一… */, perDay, needed, getRewards(last.reward)[0].name);
}

const IN_CHESTS = 1019123 /* 赶跑年兽，宝箱里… */;
/** Shows where players get crackers. Tasks bring the two smaller kinds, and the chests the fireworks. */
const tellSources = (kind: number) =>
  showSources(GoodsDefinition.instance.getVo(crackers[kind]), kind < 2 ? WITH_ANY_TASK : IN_CHESTS);

/** Tells a player without crackers where all kinds come from. */
function tellAllSources(): void {
  const { guide = '' } = GoodsDefinition.instance.getVo(crackers[0]);
  GetFromPanel.instance.show(guide, getLanguage(1019331 /* 大小爆竹 */), 1019332 /* 哪样任务都行，每… */);
}

const rankedOf = ({ rank, name, sid, score, picture }: yearShouInfo): Ranked => ({
  rank,
  name,
  note: `S${sid}`,
  value: AutoUtil.getNumberStr(Math.floor(score)),
  picture,
});

/** The beast of the New Year, and three kinds of crackers to drive it off. */
export class YearShouPanel extends skinned(UIPanel, YearShouPanelSkin) {
  private beast?: MovieClip;
  /** The kind of the last cracker. */
  private thrown = 0;
  private thrownSoFar = 0;
  /** Whether crackers are thrown one after the other, until none is left or the player stops. */
  private throwsAll = false;

  protected override childrenCreated(): void {
    super.childrenCreated();
    const data = YearShouData.instance;
    this.watch(data, ['update'], () => {
      this.cracker.visible = false;
      this.throwAll(false);
      this.update();
    });
    this.watch(data, ['gongjupdate'], this.hit);
    this.watch(data, ['phupdate'], this.showRanking);
    this.watch(data, ['xingxupdate'], this.tellNews);
    this.watch(RoleData.instance, crackers, this.showPurses);
    for (let k = 0; k < crackers.length; k++) this.arm(k);
    this.allBtn.on(TAP, () => this.throwAll(!this.throwsAll));
    this.recordBtn.on(TAP, () => MvcEventDispatcher.dispatch(UI_ID_YEARSHOU, new YearShouPHEvent()));
    this.rewardBtn.on(TAP, () =>
      RewardTiers.instance.show(
        getLanguage(1007205 /* 奖励 */),
        HDRankRewardDefinition.instance.getListVo(Boards.yearBeast).map(tierOf),
        getLanguage(1007215 /* 活动结束时按伤害… */),
      ),
    );
    this.ruleBtn.on(TAP, () => RulePanel.instance.show(1007221 /* 1. 每只年兽最… */));
    this.boxes.on(TAP, ({ target }: Touch) => {
      const box = closest(target, Chest)?.data;
      if (!box) return;
      if (data.isDue(box)) MvcEventDispatcher.dispatch(UI_ID_YEARSHOU, new YearShouRwEvent({ num: box.id }));
      else ShowRwPanel.instance.show(box.reward, { title: getLanguage(1007222 /* 宝箱奖励 */), isPreview: true });
    });
  }

  override show(): void {
    super.show();
    countDays(this.time, ActivityData.instance.actList[YearShouData.hall]?.endTime);
    this.throwAll(false);
    this.ask();
  }

  private ask(): void {
    if (!this.throwsAll) MvcEventDispatcher.dispatch(UI_ID_YEARSHOU, new YearShouEvent());
    this.after(POLL_INTERVAL, () => this.ask(), 'ask');
  }

  private update(): void {
    this.enable(true);
    const { hp, shangHnum, jshNum, mc } = YearShouData.instance;
    this.damage.text = getLanguage(1007201 /* 累计伤害 {0} */, AutoUtil.getNumberStr(Math.floor(shangHnum)));
    this.chased.text = getLanguage(1007202 /* 驱赶 {0} 只 */, jshNum);
    this.how.text = promiseFor(jshNum) || deedOf(YearShouData.hall);
    const full = tuned(Tuning.yearBeastHealth);
    assign(this.hp, { maximum: full, value: hp, text: `${hp}/${full}` });
    const { boxes } = YearShouData;
    this.boxes.dataProvider = boxes;
    const next = boxes.findIndex(({ value }) => jshNum < value);
    const last = boxes[next - 1]?.value ?? 0;
    const part = next < 0 ? 0 : (jshNum - last) / (boxes[next].value - last);
    assign(this.rate, { maximum: boxes.length, value: (next < 0 ? boxes.length : next) + part, text: '' });
    this.beast = UIUtil.showMc(this.street, mc, { name: 'beast', ...BEAST });
    this.showFear();
  }

  /** Shows which crackers the beast fears: beside its head, and on their button. */
  private showFear(): void {
    const { feared } = YearShouData.instance;
    this.fear.visible = true;
    this.feared.source = `${crackers[feared]}_png`;
    this.fearedName.text = getLanguage(1019124 /* {0}！ */, getLanguage(1007207 /* 小爆竹… */ + feared));
    for (let k = 0; k < crackers.length; k++) this[`btn${k}`].kind = k === feared ? 'claim' : 'second';
  }

  private showPurses(): void {
    for (const [k, kind] of crackers.entries()) {
      const left = RoleData.instance[kind];
      this[`count${k as 0 | 1 | 2}`].text = AutoUtil.getNumberStr(left);
      this[`btn${k}`].refuses = !left;
    }
    const rest = YearShouData.hasCrackers ? 1009301 /* 全部扔出 */ : 1009307 /* 去拿爆竹 */;
    this.allBtn.text = getLanguage(this.throwsAll ? 1009302 /* 停手 */ : rest);
  }

  /** A tap throws one cracker, and a button that is held throws one after the other. */
  private arm(k: number): void {
    const button = this[`btn${k}`];
    let isHeld = false;
    const goOn = () =>
      this.after(
        THROW_INTERVAL,
        () => {
          isHeld = true;
          if (this.throw(k)) goOn();
        },
        HOLD_TIMER,
      );
    button.on(TOUCH_BEGIN, () => {
      isHeld = false;
      // This press is meant for the new beast, so the throws can go on.
      YearShouData.instance.bol = false;
      goOn();
    });
    for (const end of [TOUCH_END, TOUCH_END_OUTSIDE]) button.on(end, () => this.callOff(HOLD_TIMER));
    button.on(TAP, () => {
      if (isHeld) return;
      if (this.throw(k)) this.enable(false);
      else if (RoleData.instance[crackers[k]] < 1) tellSources(k);
    });
  }
  /** Enables or disables the buttons. After a single cracker they wait until players have seen its effect. */
  private enable(enabled: boolean): void {
    for (let k = 0; k < crackers.length; k++) this[`btn${k}`].enabled = enabled && !this.throwsAll;
  }

  private throwAll(on: boolean): void {
    this.throwsAll = this.allBtn.neverRests = on && YearShouData.hasCrackers;
    this.showPurses();
    this.enable(true);
    if (this.throwsAll) this.throwNext();
    else if (on) tellAllSources();
  }
  /** Throws the next cracker: one that the beast fears, or else the smallest. */
  private throwNext(): void {
    if (!this.throwsAll) return;
    const beast = YearShouData.instance;
    beast.bol = false;
    const kind = [beast.feared, ...crackers.keys()].find((k) => RoleData.instance[crackers[k]] > 0);
    if (kind === undefined) this.throwAll(false);
    else this.throw(kind);
  }

  /** Returns whether a button that is held can throw again. */
  private throw(k: number): boolean {
    if (RoleData.instance[crackers[k]] < 1) {
      ErrorCode.addCode(NO_CRACKERS);
      return false;
    }
    if (YearShouData.instance.bol) return false;
    MvcEventDispatcher.dispatch(UI_ID_YEARSHOU, new YearShouEvent1({ num: k + 1 }));
    this.thrown = k;
    if (!this.cracker.visible) this.light();
    return true;
  }
  /** Lifts a cracker from its button, so that players see their throw before the server has answered. */
  private light(): void {
    const { cracker, thrown } = this;
    assign(cracker, { source: `${crackers[thrown]}_png`, x: buttonX(thrown) + 43, y: BUTTON_TOP, visible: true });
    stopTweens(cracker);
    tween<typeof cracker>(cracker).to({ y: BUTTON_TOP - 70 }, LIGHTING_TIME, ease.quadOut);
  }

  /** Shows the cracker, the beast's reaction and the damage. */
  private hit(): void {
    const { shangHnum1, bol } = YearShouData.instance;
    const isUsual = Tuning.crackerDamage.some((id) => tuned(id) === shangHnum1);
    this.after(bol ? NEW_BEAST_DELAY : NEXT_THROW_DELAY, () => this.throwNext(), 'next');
    const kind = this.thrown;
    if (!this.cracker.visible) this.light();
    stopTweens(this.cracker);
    tween<typeof this.cracker>(this.cracker)
      .to(HIT_PLACE, THROW_TIME)
      .call(() => {
        this.cracker.visible = false;
        if (bol) this.driveOff();
        this.update();
        if (bol) this.comeIn();
        else this.react(isUsual);
        this.burst(kind, isUsual);
      });
    const text = `${isUsual ? '' : getLanguage(1007210 /* 暴击 */)}-${shangHnum1}`;
    ErrorCode.addLanguage(text, {
      size: isUsual ? 30 : 40,
      color: isUsual ? '#ffffff' : '#18ff00',
      at: { ...DAMAGE_PLACES[this.thrownSoFar++ % DAMAGE_PLACES.length], in: this },
    });
  }

  /** A usual cracker only makes the beast angry. From one that it fears, it leaps back and cowers. */
  private react(isUsual: boolean): void {
    const { beast } = this;
    if (!beast) return;
    if (isUsual) beast.gotoAndPlay('gongji', 0, 1);
    else {
      beast.gotoAndPlay('shoushang');
      stopTweens(beast);
      tween<MovieClip>(beast)
        .to({ x: BEAST.x - LEAP.back, y: BEAST.y - LEAP.up }, 130, ease.quadOut)
        .to({ y: BEAST.y }, 150, ease.quadIn)
        .wait(160)
        .to({ x: BEAST.x }, 200);
    }
    this.after(RAGE_TIME, () => this.beast?.gotoAndPlay('daiji'), 'calm');
  }
  private burst(kind: number, isUsual: boolean): void {
    const { street } = this;
    const scale = isUsual ? 1 : GREAT_BURST;
    EffectUtil.showEft(`bianpao_${'abc'[kind]}`, HIT_PLACE.x, HIT_PLACE.y, {
      parent: street,
      scaleX: scale,
      scaleY: scale,
    });
    SoundManager.instance.play(isUsual ? 'fire_mp3' : 'thunder_mp3');
    if (isUsual) return;
    stopTweens(street.pivot);
    tween(street.pivot).to({ y: 8 }, 40, ease.quadOut).to({ y: -4 }, 50).to({ y: 0 }, 60);
  }

  /** Lets the beast run away, and makes room for the next one. */
  private driveOff(): void {
    const { beast, street } = this;
    if (!beast) return;
    this.callOff('calm');
    stopTweens(beast);
    beast.label = '';
    beast.gotoAndPlay('shouji', 0, 1);
    tween<MovieClip>(beast)
      .wait(START_DELAY)
      .call(() => {
        beast.gotoAndPlay('paobu');
        EffectUtil.showEft('out', BEAST.x, BEAST.y, { parent: street, ...DUST_SCALE });
      })
      .to({ x: BEAST.x + OUT_OF_SIGHT }, FLIGHT_TIME, ease.quadIn)
      .call(() => beast.destroy());
  }

  /** Lets the next beast come. Players see what it fears before they can throw again. */
  private comeIn(): void {
    const { beast } = this;
    if (!beast) return;
    this.enable(false);
    this.fear.visible = false;
    beast.x = BEAST.x - OUT_OF_SIGHT;
    beast.gotoAndPlay('paobu');
    tween<MovieClip>(beast)
      .wait(NEXT_DELAY)
      .to({ x: BEAST.x }, COMING_TIME, ease.quadOut)
      .call(() => {
        beast.gotoAndPlay('daiji');
        this.enable(true);
        this.fear.visible = true;
        growFromMiddle(this.fear, 0.3, { ms: 240, easing: ease.backOut });
      });
  }

  private tellNews(): void {
    const [name, coding] = YearShouData.instance.anyXX;
    if (!name) return;
    const text = getLanguage(1007211 /* {0} 赶跑… */, escapeMarkup(name), GoodsDefinition.instance.getVo(coding).name);
    // The news stand above the beast, so as not to cover its face.
    ErrorCode.addLanguage(text, { at: { y: NEWS_Y, in: this } });
  }

  private showRanking(): void {
    const { phlist, mayVo } = YearShouData.instance;
    const { nickName, pictureId } = RoleData.instance;
    const nobody = { rank: 0, name: nickName, note: getLanguage(1007218 /* 尚未上… */), value: '', picture: pictureId };
    const ownRow = mayVo?.rank && {
      ...rankedOf(mayVo),
      note: wayPast(phlist, mayVo, ({ score }) => score, 1012563 /* 再打{0}伤害，… */),
    };
    RankPop.instance.show(getLanguage(1007204 /* 排行 */), phlist.map(rankedOf), ownRow || nobody);
  }
}
