/*
 * Draws the river and handles the taps on it. The boats live in `BoatData`; the panel keeps one
 * `BoatRender` for each and matches them by `pid` in `showBoats`. Changes arrive through the
 * counters of `BoatData`, while `second` moves the boats and takes away those that have arrived.
 * Taps lead to events or to other dialogs, and the panel waits for the server's answer before it
 * shows a result. `show` starts from an empty river and asks for its state, so nothing from an
 * earlier visit remains.
 */
import { HdAddData } from '../../activity/periods/HdAddData';
import { Attempts } from '../../config/attempts';
import { Functions } from '../../config/functions';
import { GRADES } from '../../config/grades';
import { Guides } from '../../config/guides';
import { tuned } from '../../config/loading/ConfigDefinition';
import { Periods } from '../../config/periods';
import { Tuning } from '../../config/tuning';
import { EffectUtil } from '../../core/anim/EffectUtil';
import { UI_ID_BOAT } from '../../core/constants';
import { tellFeatures } from '../../core/feature';
import { type MvcEvent, MvcEventDispatcher } from '../../core/mvc/events';
import { HongDianData } from '../../core/redDots/HongDianData';
import { Codes } from '../../core/text/codes';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { countDown, stopCountdown, timeLeft } from '../../core/time/countdown';
import { TimeUtil } from '../../core/time/TimeUtil';
import { cards, inMiddle, paper, plusButton, SCREEN } from '../../core/ui/style';
import { UIPanel } from '../../core/ui/UIComponent';
import { type Component, closest, TAP, type Touch } from '../../engine/component';
import { button, group, image, label, richLabel } from '../../engine/kit';
import { skin, skinned } from '../../engine/skin';
import { stopTweens, tween } from '../../engine/tween';
import { SECOND } from '../../engine/units';
import { RoleData } from '../../player/RoleData';
import { VipPowerDefinition } from '../../shop/vip/tables';
import { VipData } from '../../shop/vip/VipData';
import { BuyTimesPanel } from '../../widgets/dialogs/BuyTimesPanel';
import { GoldAlertPanel } from '../../widgets/dialogs/GoldAlertPanel';
import { RulePanel } from '../../widgets/dialogs/RulePanel';
import { RecordPanel } from '../../widgets/log/RecordPanel';
import { gradeOf } from '../../widgets/modes/grades';
import { raidHead } from '../../widgets/modes/raids';
import { showLeft } from '../../widgets/modes/showLeft';
import { restingButton } from '../../widgets/RestingButton';
import { Rights } from '../siege/rules';
import { showRight } from '../siege/showRight';
import { BoatData, letterOf } from './BoatData';
import { BoatAccelerateEvent, BoatEvent, BoatPutOutEvent, BoatRefreshEvent } from './BoatEvents';
import { BoatFireRewardPanel } from './BoatFireRewardPanel';
import { BoatRender } from './BoatRender';
import { BoatSelectPanel } from './BoatSelectPanel';
import { Boats } from './rules';
import { BoatDefinition, type BoatVo } from './tables';

const LAST_WATERS = 4;
/** Distances of the lanes from the top. */
const lanes = [310, 375, 440, 505, 570];
/** Milliseconds in which the far waves pass once. */
const FAR_WAVES_TIME = 42_000;
/** Milliseconds in which the near waves pass once. */
const NEAR_WAVES_TIME = 21_000;
/** Milliseconds after its departure in which the player's boat shows with a splash. */
const NEW_TIME = 1500;

/**
 * Two equal pictures side by side, the second starting one screen width to the right. `slide`
 * relies on this to repeat without a visible jump.
 */
const waves = (k: number) =>
  [0, SCREEN.width].map((x) => image({ source: `209_json.waves${k}`, x, touchEnabled: false }));

const BoatPanelSkin = skin(
  'BoatPanelSkin',
  { ...SCREEN, touchThrough: true },
  image('bg', { centerX: 0, centerY: 0, touchEnabled: false }),
  inMiddle(
    1136,
    group('farWaves', { y: 486, touchEnabled: false, touchChildren: false }, ...waves(0)),
    group('nearWaves', { y: 500, alpha: 0.6, touchEnabled: false, touchChildren: false }, ...waves(1)),
    group('boatLayer', { width: 640, height: 900, touchThrough: true }),
  ),
  raidHead('209_json.log'),
  paper(
    { bottom: 122, height: 176 },
    richLabel('buyCount', { look: 'onPaper', x: 22, y: 20, width: 150, fit: true }),
    plusButton('addBtn', { x: 172, y: 12, width: 44, height: 44 }),
    richLabel('fireCount', { look: 'onPaper', x: 22, y: 54, width: 132, fit: true }),
    label('timeLb', { look: 'noteOnPaper', x: 156, y: 57, width: 116, fit: true }),
    image('ground', { source: cards.chosen, x: 278, y: 16, width: 320, height: 68 }),
    label('lastTime', { look: 'gainOnPaper', x: 290, y: 38, width: 296, align: 'center', fit: true }),
    restingButton('refreshBtn', { x: 18, y: 96, width: 148, kind: 'second', textId: 1002204 /* 刷新 */ }),
    button('buyBtn', { x: 330, y: 92, width: 268, height: 72 }),
  ),
);

const ask = (event: MvcEvent): void => MvcEventDispatcher.dispatch(UI_ID_BOAT, event);

/** The river, with the player's own boat and other players' boats to rob. */
export class BoatPanel extends skinned(UIPanel, BoatPanelSkin) {
  protected override childrenCreated(): void {
    super.childrenCreated();
    const river = BoatData.instance;
    this.display(river, ['update'], this.showCounts);
    this.display(river, ['fireChange'], this.showRobberies);
    // `moor` goes first, so that boats whose time is already up are removed before anything is
    // drawn.
    this.watch(river, ['boatChange'], () => {
      this.moor();
      this.showBoats();
    });
    this.watch(river, ['cdChange'], () => this.refreshBtn.rest());
    this.watch(river, ['myVoChange'], () => this.ownChanged(1002234 /* 船帆鼓满了风，快… */));
    this.watch(river, ['putOutChange'], () => this.ownChanged(1002245 /* 火扑灭了，货物一… */));
    this.display(HongDianData.instance, ['update'], this.showNews);
    this.listen();
  }

  private listen(): void {
    this.ruleBtn.on(TAP, () => RulePanel.instance.show(1005001 /* 一 {0}越大，… */, 5));
    this.recordBtn.on(TAP, () => RecordPanel.instance.show(Functions.boats, 1002216 /* 航运记录 */));
    this.addBtn.on(TAP, () => BuyTimesPanel.instance.show(VipPowerDefinition.instance.getVo(Attempts.boats)));
    this.refreshBtn.on(TAP, () => ask(new BoatRefreshEvent()));
    // One button with three outcomes: with a boat on the river it offers more speed, without one
    // it opens the choice of boats, and with no attempts left it only gives a message.
    this.buyBtn.on(TAP, () => {
      const { myVo } = BoatData.instance;
      if (myVo) this.speedUp(myVo);
      else if (VipData.instance.getLastTime(Attempts.boats) > 0) BoatSelectPanel.instance.show();
      else ErrorCode.addCode(Codes.noEscorts);
    });
    this.boatLayer.on(TAP, ({ target }: Touch) => {
      // The touch may hit any part inside a boat, so the search climbs from there to the
      // `BoatRender` around it. A tap on open water finds none and does nothing.
      const boat = closest(target, BoatRender)?.vo;
      if (boat) this.visit(boat);
    });
  }

  override show(): void {
    // `showBoats` then destroys the renderers left from the last visit. The request at the end
    // brings the current boats, which arrive through `BoatChangeCommand`.
    BoatData.instance.boatList = [];
    this.showBoats();
    slide(this.farWaves, FAR_WAVES_TIME);
    slide(this.nearWaves, NEAR_WAVES_TIME);
    super.show();
    this.showRight();
    ask(new BoatEvent());
  }

  override hide(): void {
    super.hide();
    // The waves move for ever, so they would keep running behind other windows if they were not
    // stopped here.
    for (const layer of [this.farWaves, this.nearWaves]) stopTweens(layer);
  }

  /** Called each second. */
  second(): void {
    // A full redraw is needed only if a boat has left. Otherwise it is enough to put the existing
    // ones in their new places.
    if (this.moor()) this.showBoats();
    else for (const boat of this.boats) boat.place();
    this.showRight();
  }

  /** Removes boats that have arrived. Returns whether there were any. */
  private moor(): boolean {
    const river = BoatData.instance;
    // Read before the loop, because `myVo` searches `boatList` and would find nothing once the
    // boat has been deleted.
    const { myVo } = river;
    const home = river.boatList.filter(({ arrivedSec }) => timeLeft(arrivedSec) <= 0);
    // The deletion matters for the player's own boat too: `addBoat` sets `rewardVo` only if the
    // list no longer holds a boat with that `pid`. If it stayed, the answer would merely replace
    // it and no popup would open.
    for (const { pid } of home) river.delBoat(pid);
    // The server's answer says what the boat has brought.
    if (myVo && home.includes(myVo)) ask(new BoatEvent());
    return home.length > 0;
  }

  private get boats(): BoatRender[] {
    // The layer also holds the splash effects, hence the filter. The result is a new array each
    // time, so a loop over it is not disturbed when boats are destroyed or reordered.
    return this.boatLayer.children.filter((child) => child instanceof BoatRender);
  }

  private showBoats(): void {
    const { boatList } = BoatData.instance;
    // Boats that are gone must be destroyed first: the next line takes for granted that each
    // remaining renderer still finds its boat in the list.
    for (const boat of this.boats) if (!BoatData.instance.getBoatVo(boat.vo.pid)) boat.destroy();
    for (const boat of this.boats) boat.show(BoatData.instance.getBoatVo(boat.vo.pid)!);
    // Compared as numbers, since a `pid` may come as a number or as a string.
    const isNew = ({ pid }: BoatVo) => !this.boats.some(({ vo }) => Number(vo.pid) === Number(pid));
    for (const boat of boatList.filter(isNew)) this.launch(boat);
    // Near boats lie in front.
    for (const [k, boat] of this.boats.sort((a, b) => a.lane - b.lane).entries()) this.boatLayer.setChildIndex(boat, k);
    this.showOwn();
  }

  /** Puts a boat on a free lane, or on the furthest one if all are taken. */
  private launch(vo: BoatVo): void {
    // Worked out before the new boat joins the layer, so that it does not count itself. If lanes 1
    // and 3 are taken, 0, 2 and 4 are free; a random value of 0.5 picks index 1, which is lane 2
    // at a height of 440. With no free lane the lookup gives undefined, and lane 0 is used.
    const free = [...lanes.keys()].filter((lane) => this.boats.every((other) => other.lane !== lane));
    const boat = this.boatLayer.addChild(new BoatRender());
    boat.show(vo);
    boat.lane = free[Math.floor(Math.random() * free.length)] ?? 0;
    boat.y = lanes[boat.lane];
    // The player's own boat has just departed.
    if (BoatData.instance.isOwn(vo) && timeLeft(vo.arrivedSec) > vo.navigate * SECOND - NEW_TIME)
      EffectUtil.showEftMulti('out', boat.x + 74, boat.y + 140, {
        parent: this.boatLayer,
        scaleX: 0.5,
        scaleY: 0.5,
      });
  }

  /** Shows how long the player's boat still needs. The button makes the boat faster, or sends one out. */
  private showOwn(): void {
    const { myVo } = BoatData.instance;
    this.ground.visible = this.lastTime.visible = !!myVo;
    // Without a boat the line with the remaining time is hidden, and the button moves up into the
    // space.
    this.buyBtn.y = myVo ? 92 : 52;
    this.buyBtn.icon = myVo && 'gold_png';
    this.buyBtn.text = myVo
      ? `${getLanguage(1002222 /* 加速 */)} ${tuned(Tuning.fasterBoat)}`
      : getLanguage(1002205 /* 出发 */);
    // Stopped before the early return, or the countdown of a boat that is gone would go on writing
    // into the hidden label.
    stopCountdown(this.lastTime);
    if (!myVo) return;
    // “{0}后抵达”
    countDown(this.lastTime, myVo.arrivedSec, { text: (left) => getLanguage(1002241, TimeUtil.format(left, true)) });
  }

  /**
   * The speed and fire commands change the boat object in place without raising `boatChange`, so
   * the redraw has to be started here.
   */
  private ownChanged(says: number): void {
    this.showBoats();
    ErrorCode.addLanguage(getLanguage(says));
  }

  private showCounts(): void {
    const { boatlv } = BoatData.instance;
    this.bg.source = `209_bg${boatlv}_jpg`;
    this.lb.text = getLanguage(1002247 /* {0}级航线 */, letterOf(boatlv));
    // The first part of the entry for the next level says what is needed to get there. If the
    // entry is missing, or the level is already `LAST_WATERS`, the text says that these are the
    // furthest waters.
    const [need] = BoatDefinition.instance.getShopBuyType(boatlv + 1)?.split(';') ?? [];
    // “{0}级可以走更远的航线” “已经是最远的航线”
    this.lb1.text = need && boatlv < LAST_WATERS ? getLanguage(1002248, need) : getLanguage(1002250);
    // While a bonus period runs, its `effect1` replaces the usual number of boats a day instead of
    // adding to it.
    const most = HdAddData.instance.getState1(Periods.boats)?.effect1 ?? tuned(Tuning.boats);
    showLeft(this.buyCount, 1002224 /* 今日护送 */, VipData.instance.getLastTime(Attempts.boats), most);
  }

  private showRobberies(): void {
    const { fireCount, fireAt } = BoatData.instance;
    showLeft(this.fireCount, 1002223 /* 可打劫 */, fireCount, tuned(Tuning.boatRobberies));
    stopCountdown(this.timeLb);
    // The time is shown only while robberies are missing and the next one is still to come; at the
    // full count `fireAt` stands still and would mean nothing.
    this.timeLb.visible = fireCount < tuned(Tuning.boatRobberies) && timeLeft(fireAt) > 0;
    if (!this.timeLb.visible) return;
    const text = (left: number) => `(${TimeUtil.format(left, true)})`;
    // The count is not raised here when the time is up. The panel asks for the river's state
    // again, and the server's answer brings the new count and the next time.
    countDown(this.timeLb, fireAt, { text, done: () => ask(new BoatEvent()) });
  }

  /** Shows whether a capital's right makes all boats richer at the moment. */
  private showRight(): void {
    // This calls the imported function of the same name, not the method itself.
    showRight(this, Rights.boats, 1002667 /* 护送商船的报酬提… */);
  }

  private showNews(): void {
    this.renrder.show(Periods.boats);
    // The bonus period can change the daily number of boats, so the counts are written again
    // together with its sign.
    this.showCounts();
  }

  private speedUp({ arrivedSec, navigate }: BoatVo): void {
    if (RoleData.instance.isGoldEnough(tuned(Tuning.fasterBoat))) {
      // `timeLeft` is in milliseconds and `navigate` in seconds. For a journey of 1200 seconds the
      // limit is 600000: with 500 seconds left the player is told that the boat is nearly there,
      // while with exactly 600 the purchase is still offered.
      if (timeLeft(arrivedSec) < (navigate * SECOND) / 2) ErrorCode.addCode(Codes.soonDone);
      else
        GoldAlertPanel.instance.show(
          () => tuned(Tuning.fasterBoat),
          () => ask(new BoatAccelerateEvent()),
          getLanguage(1002242 /* 加满帆，剩下的路… */),
        );
    }
    // The guide hears of the tap in every case, even if the gold was not enough or the offer was
    // not made.
    tellFeatures('guideStep', Guides.boats, 4);
  }

  private visit(boat: BoatVo): void {
    // The order of the cases decides the message. The player's own boat reacts only while it
    // burns; among the others, one of the highest grade is refused as such even if it is burning,
    // and just those that are neither open the robbery dialog.
    const burns = boat.state === Boats.burns;
    if (BoatData.instance.isOwn(boat)) {
      if (burns) ask(new BoatPutOutEvent());
    } else if (gradeOf(boat.type) === GRADES) ErrorCode.addCode(Codes.boatSafe);
    else if (burns) ErrorCode.addCode(Codes.boatBurning);
    else BoatFireRewardPanel.instance.show(boat);
  }
}

/** Moves a layer of two equal halves past the screen for ever. */
function slide(layer: Component, ms: number): void {
  // Ends an earlier run first, so that two tweens never pull at the same layer. At the end of a
  // pass the second half lies exactly where the first began, so the jump back to 0 cannot be seen.
  // The near waves need half the time of the far ones and so move twice as fast.
  stopTweens(layer);
  tween(layer)
    .call(() => {
      layer.x = 0;
    })
    .to({ x: -SCREEN.width }, ms)
    .forever();
}
