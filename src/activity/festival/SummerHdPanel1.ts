/*
 * Draws a beach that runners cross in lanes while chests lie in its middle, and turns a tap on one
 * of them into a fight or an opened chest. The guests live in SummerHdData, which the panel
 * watches. An update matches the views with that list, and a clock then counts down the time of
 * each guest and moves its view. Requests go out as events, and the panel redraws when the shared
 * data reports a change. Opening the panel empties the old list before it asks for the whole
 * beach, and removing it stops the clock.
 */
import { WarData } from '../../battle/WarData';
import { Attempts } from '../../config/attempts';
import { getRewards } from '../../config/formats/rewards';
import { Halls } from '../../config/halls';
import { tuned } from '../../config/loading/ConfigDefinition';
import { GoodsDefinition } from '../../config/tables/GoodsDefinition';
import { Tuning } from '../../config/tuning';
import { Wars } from '../../config/wars';
import { SCENE_ID_WAR, UI_ID_SUMMERHDONG } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { Codes } from '../../core/text/codes';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { countDays, countDown, stopCountdown } from '../../core/time/countdown';
import { TimeUtil } from '../../core/time/TimeUtil';
import { SceneManager } from '../../core/ui/SceneManager';
import { clockWell, lacquer, plusButton, SCREEN } from '../../core/ui/style';
import { UIPanel } from '../../core/ui/UIComponent';
import { UIUtil } from '../../core/util/UIUtil';
import { assign } from '../../engine/assign';
import { clock } from '../../engine/clock';
import { type Component, closest, TAP, type Touch } from '../../engine/component';
import { button, group, image, label, list, progressBar } from '../../engine/kit';
import { row } from '../../engine/layouts';
import { skin, skinned, View } from '../../engine/skin';
import { SECOND } from '../../engine/units';
import { UnitDefinition } from '../../player/hero/tables';
import { RoleData } from '../../player/RoleData';
import { VipPowerDefinition } from '../../shop/vip/tables';
import { VipData } from '../../shop/vip/VipData';
import { Alert } from '../../widgets/dialogs/Alert';
import { BuyTimesPanel } from '../../widgets/dialogs/BuyTimesPanel';
import { showTappedItem } from '../../widgets/dialogs/ShowRewardPanel';
import { ABOVE_TABS } from '../../widgets/events/EventPanel';
import { BossRWRender } from '../../widgets/goods/itemCells';
import { showFigure } from '../../widgets/heroes/figure';
import { restingButton } from '../../widgets/RestingButton';
import { ActivityData } from '../hub/ActivityData';
import { NEW_BEACH, NEXT_IN_LANE, PAID, WHOLE_BEACH } from './rules';
import { type Guest, isFromRight, isRunner, LANES, laneOf, SummerHdData } from './SummerHdData';
import { SummerHdEvent, SummerHdRewardEvent } from './SummerHdEvents';
import { SummerHdPanel } from './SummerHdPanel';

/**
 * The message for a tap on a runner when no tries are left.
 */
const NO_TRIES = 100205 /* 追逐次数不足 */;
/**
 * This is both the interval of the clock and the amount that each tick takes from a guest's
 * endTime. The two have to stay equal, or the guests would run faster or slower than their time.
 */
const FRAME_TIME = 20;
/** The way of a runner's view: where it begins on the left, and its length. The first and last part are half hidden. */
const WAY = { x: -100, length: 700 };
/** The share of the way on which runners appear at one end, and disappear at the other. */
const FADING = 0.05;
/** Heights of the first and the last lane, as shares of the beach's height. The sea lies above the first one. */
const LANE_HEIGHTS = [0.31, 0.98];
/** The lanes in whose middle the chests lie. */
const chestLanes = [1, 3];
/** The point of a runner's view where the feet stand. */
const FEET = { x: 70, y: 116 };
/** Height of a runner with ears and horns, as a multiple of the height without. */
const HEAD_ROOM = 1.42;
/** Places where bubbles rise. */
const bubbles = [
  { x: 120, y: 402 },
  { x: 520, y: 186 },
];
const tokens = ['hd_item1', 'hd_item2', 'hd_item3', 'hd_item4', 'hd_item5'];

/**
 * The group "place" is a single point at the feet, so a figure of any size stands on the same spot
 * of the view. The heights of the bar and the level given here are replaced in show.
 */
const SummerHdRenderSkin = skin(
  'SummerHdRenderSkin',
  { width: 140, height: 120 },
  group('place', { ...FEET, width: 1, height: 1 }),
  image('chest', { x: 34, y: 40, width: 72, height: 72 }),
  label('lv', { look: 'count', size: 18, x: 20, y: -31, width: 100, align: 'center' }),
  progressBar('hp', { x: 24, y: -4, width: 92, height: 12, fill: 'red' }),
);

/** A guest of the beach. */
export class SummerHdRender extends skinned(View, SummerHdRenderSkin) {
  /**
   * Compared by identity with the entries of SummerHdData.list to find out whether this view is
   * still needed.
   */
  guest!: Guest;

  /**
   * Fills the view for a runner or a chest. A runner gets a figure, a level and a health bar; a
   * chest gets a picture and an empty level text. The guest has to be set before run is called,
   * because run reads it.
   */
  show(guest: Guest): void {
    this.guest = guest;
    const runs = isRunner(guest);
    const model = UnitDefinition.instance.getMonsterModel(guest.monster_model);
    const figure = showFigure(this.place, runs ? model : undefined, {
      x: 0,
      y: 0,
      room: 130,
      scale: 0.85,
      looksRight: !isFromRight(guest),
    });
    figure?.gotoAndPlay('paobu');
    // Without a model or a figure the height counts as 0, and the bar lands at 116 - 14 = 102.
    // With a figure 50 high it is 116 - 71 - 14 = 31, and the level stands 22 above that, at 9.
    const tall = (model?.pic_size ?? 0) * (figure?.scale.y ?? 0);
    this.hp.y = FEET.y - HEAD_ROOM * tall - 14;
    this.lv.y = this.hp.y - 22;
    this.chest.source = runs ? undefined : `beach_json.${guest.type === PAID ? 'great' : 'chest'}`;
    this.lv.text = runs ? `Lv:${guest.monster_level}` : '';
    // A guest without health values gets a full bar of 1 out of 1, and one with hp but no maxHp is
    // also shown as full. A health of 0 hides the bar.
    const { hp = 1, maxHp = hp } = guest;
    this.hp.visible = runs && hp > 0;
    assign(this.hp, { maximum: maxHp, value: hp, text: '' });
  }

  /** Puts the guest to its place on a beach of this size. */
  run({ width, height }: Component): void {
    const { guest } = this;
    const runs = isRunner(guest);
    // Chests have the locations after those of the runners: 2 * LANES + 1 is the first chest and
    // lies in lane 1, and 2 * LANES + 2 is the second and lies in lane 3.
    const lane = runs ? laneOf(guest) : chestLanes[guest.location - 2 * LANES - 1];
    const [first, last] = LANE_HEIGHTS;
    // Spreads the lanes evenly and puts the feet, not the upper edge of the view, on the lane. On
    // a beach 800 high the first lane is at 248, so y is 132; the last one is at 784, so y is 668.
    this.y = height * (first + (lane * (last - first)) / (LANES - 1)) - FEET.y;
    // Chests lie above all runners, so that a tap on one never begins a fight.
    this.zIndex = runs ? this.y + FEET.y : height;
    if (!runs) {
      // Centres the chest on the feet's x: a beach 640 wide gives 320 - 70 = 250. Chests stay
      // there and skip the fading below.
      this.x = width / 2 - FEET.x;
      return;
    }
    // The share of the way already covered. endTime is the time that is left, and run_time is the
    // whole crossing in seconds. With a quarter of the time left this is 0.75. The limits keep a
    // guest on its way when endTime drops below 0 or exceeds the crossing.
    const gone = Math.min(1, Math.max(0, 1 - guest.endTime / (guest.run_time * SECOND)));
    // At a share of 0.25 a runner from the left is at -100 + 175 = 75, and one from the right is
    // at -100 + 525 = 425.
    this.x = WAY.x + WAY.length * (isFromRight(guest) ? 1 - gone : gone);
    // At a share of 0.02 the runner is at 0.4 of full opacity, from 0.05 to 0.95 it is fully
    // visible, and at 0.99 it is down to 0.2.
    this.alpha = Math.min(1, gone / FADING, (1 - gone) / FADING);
  }
}

/**
 * The beach ends 76 above the tabs' edge, and the bar with the rewards reaches up to 72 above it,
 * so 4 pixels stay free between them. Changing the height of the bar means moving the beach as
 * well.
 */
const SummerHdPanel1Skin = skin(
  'SummerHdPanel1Skin',
  { ...SCREEN, touchThrough: true },
  image({ source: '255_bg_jpg', centerY: 0, touchEnabled: false }),
  group('beach', { left: 0, right: 0, top: 156, bottom: ABOVE_TABS + 76 }),
  lacquer(
    { x: 12, y: 102, width: 330, height: 50 },
    label('triesLb', { look: 'body', size: 20, x: 16, y: 14, width: 150, fit: true }),
    label('numTime', { look: 'gain', size: 20, x: 172, y: 14, width: 98, fit: true }),
    plusButton('buyBtn', { right: 6, y: 3, width: 44, height: 44 }),
  ),
  clockWell('time', { right: 14, y: 110, width: 200 }),
  lacquer(
    { left: 12, right: 12, bottom: ABOVE_TABS - 4, height: 76 },
    list('list', {
      x: 10,
      y: 8,
      scaleX: 0.62,
      scaleY: 0.62,
      itemRenderer: () => BossRWRender,
      layout: row({ hgap: 4 }),
    }),
    button('rewardBtn', { right: 164, y: 8, width: 140, height: 60, kind: 'second', textId: 1006910 /* 奖励 */ }),
    // “换一批”
    restingButton('refreshBtn', { right: 10, y: 8, width: 146, height: 60, kind: 'main', textId: 1006908 }),
  ),
);

/** A beach with its runners. A tap on one begins the fight. */
export class SummerHdPanel1 extends skinned(UIPanel, SummerHdPanel1Skin) {
  /**
   * The handle of the running clock, kept so that it can be cancelled when the panel is shown
   * again or removed.
   */
  private timer = 0;

  protected override childrenCreated(): void {
    super.childrenCreated();
    const beach = SummerHdData.instance;
    // The views set their zIndex in run, and this makes the beach draw them in that order, so a
    // runner in a lower lane covers one further up.
    this.beach.sortableChildren = true;
    this.refreshBtn.restText = 1006928 /* {0} */;
    this.watch(beach, ['update'], this.update);
    this.watch(beach, ['buzhNum'], this.showTries);
    this.watch(beach, ['cDupdate'], () => this.refreshBtn.rest());
    for (const [k, place] of bubbles.entries())
      UIUtil.showMcFlash(this.beach, 'sk_qipao', { ...place, name: `bubbles${k}`, index: 0 });
    this.list.on(TAP, showTappedItem);
    // One listener on the beach serves all guests, since their views come and go. A tap that hits
    // no guest's view is ignored.
    this.beach.on(TAP, ({ target }: Touch) => {
      const guest = closest(target, SummerHdRender)?.guest;
      if (guest) this.meet(guest);
    });
    this.buyBtn.on(TAP, () => BuyTimesPanel.instance.show(VipPowerDefinition.instance.getVo(Attempts.summer)));
    this.rewardBtn.on(TAP, () => SummerHdPanel.instance.show());
    this.refreshBtn.on(TAP, () => this.renew());
    this.on('removed', () => clock.cancel(this.timer));
  }

  override show(hall: number = Halls.beach): void {
    super.show();
    // A hall without an entry in actList passes an undefined end time instead of throwing.
    countDays(this.time, ActivityData.instance.actList[hall]?.endTime, { before: 1006923 /* 剩余 */ });
    // The server tells where the guests are now, and when the next try comes back.
    assign(SummerHdData.instance, { list: [], nextTry: 0 });
    // With the list just emptied, this removes the views of the last visit before the new beach is
    // asked for.
    this.update();
    this.ask(WHOLE_BEACH);
    // The panel can be shown again while it is open. Without this a second clock would run beside
    // the first, and the guests would move at double speed.
    clock.cancel(this.timer);
    this.timer = clock.every(FRAME_TIME, () => this.run(), true);
  }

  /**
   * num selects what is wanted: the whole beach, a new one, or the next guest of a lane. Only the
   * last kind passes a location; the others send 0.
   */
  private ask(num: number, loc = 0): void {
    MvcEventDispatcher.dispatch(UI_ID_SUMMERHDONG, new SummerHdEvent({ num, loc }));
  }

  /**
   * The beach also holds the bubbles, so its children are filtered. Each call builds a new array,
   * which lets update destroy views while it walks through it.
   */
  private get guests(): SummerHdRender[] {
    return this.beach.children.filter((child) => child instanceof SummerHdRender);
  }

  /** Guests who are still there keep their figures. */
  private update(): void {
    this.showTries();
    this.list.dataProvider = tokens.map((token) => GoodsDefinition.instance.getVo(token));
    const { list } = SummerHdData.instance;
    // The match is by object, not by location: a guest replaced by a new object in the list loses
    // its view and gets a new one below.
    for (const view of this.guests) if (!list.includes(view.guest)) view.destroy({ children: true });
    const shown = this.guests.map(({ guest }) => guest);
    for (const guest of list.filter((one) => !shown.includes(one))) {
      const view = this.beach.addChild(new SummerHdRender());
      view.show(guest);
      // Places the view at once, so that it does not stand in the corner of the beach until the
      // next tick.
      view.run(this.beach);
    }
  }

  private run(): void {
    for (const view of this.guests) {
      const { guest } = view;
      // This changes the guest in the shared data, and run on the view then reads the new time. A
      // guest with 30 left goes to 10 and then to -10, and leaves on that second tick.
      guest.endTime -= FRAME_TIME;
      view.run(this.beach);
      if (guest.endTime > 0) continue;
      SummerHdData.instance.leave(guest);
      // A runner that has left makes its lane ask for a successor. A chest whose time is up is not
      // replaced this way.
      if (isRunner(guest)) this.ask(NEXT_IN_LANE, guest.location);
    }
  }

  private showTries(): void {
    const left = VipData.instance.getLastTime(Attempts.summer);
    const { base_num } = VipPowerDefinition.instance.getVo(Attempts.summer);
    this.triesLb.text = getLanguage(1006907 /* 剩余次数 {0}… */, left, base_num);
    const { nextTry } = SummerHdData.instance;
    // The countdown runs only below the base number of tries and once the time of the next try is
    // known. With a base of 10, having 10 or more left clears the text, and so does a nextTry of
    // 0.
    if (left >= base_num || !nextTry) {
      stopCountdown(this.numTime);
      this.numTime.text = '';
    } else {
      countDown(this.numTime, nextTry, {
        text: (time) => `(${TimeUtil.format(time)})`,
        done: () => this.regain(),
      });
    }
  }

  /** A try has come back, and the time for the next one begins. */
  private regain(): void {
    // The next time is counted from the last one and not from now, so a late call does not push
    // the later tries back.
    SummerHdData.instance.nextTry += SECOND * tuned(Tuning.summerRest);
    VipData.instance.reqNum([Attempts.summer]);
  }

  /**
   * A runner costs a try and leads to the war scene. A chest is opened at once, or after a payment
   * if its type is PAID.
   */
  private meet(guest: Guest): void {
    if (!isRunner(guest)) {
      const open = () => MvcEventDispatcher.dispatch(UI_ID_SUMMERHDONG, new SummerHdRewardEvent({ chest: guest }));
      if (guest.type !== PAID) open();
      else {
        // The chest's time goes on while the question is open, so its presence is looked up
        // whenever the text is built.
        const isThere = () => SummerHdData.instance.list.includes(guest);
        this.pay(getRewards(guest.box_cost)[0].num, 1006924 /* 花费{0}元宝打… */, open, isThere);
      }
      return;
    }
    if (VipData.instance.getLastTime(Attempts.summer) <= 0) {
      ErrorCode.addCode(NO_TRIES);
      return;
    }
    // The type of war and the runner's location are stored before the scene is shown, so that they
    // are in place when it starts.
    WarData.instance.warType = Wars.beach;
    WarData.instance.warMode = guest.location;
    SceneManager.instance.showScene(SCENE_ID_WAR);
  }

  /**
   * Asks before spending gold. The question is passed as a function, which gives undefined once
   * isThere fails. The gold is compared on confirmation, because it can change while the question
   * is open; too little of it brings a message and run is not called.
   */
  private pay(price: number, question: number, run: () => void, isThere = () => true): void {
    const ask = () => (isThere() ? getLanguage(question, price) : undefined);
    Alert.instance.show(ask, () => {
      if (RoleData.instance.gold >= price) run();
      else ErrorCode.addCode(Codes.noGold);
    });
  }

  private renew(): void {
    this.pay(tuned(Tuning.otherSummerMap), 1006920 /* 花费{0}元宝，… */, () => this.ask(NEW_BEACH));
  }
}
