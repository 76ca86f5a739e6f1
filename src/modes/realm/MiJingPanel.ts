/*
 * Shows the ten gates of the realm, or the scrolling map of the entered stage with the player's
 * figure walking on it. The panel reacts to changes in MiJingData: update picks the view, update1
 * centres the map, moveChange starts a walk. A walk takes points one by one from the queue pos1,
 * with a timer between the steps, until arrive hands over to the event of the last point. The
 * fields walks and found and the timer named 'step' hold the state of a walk, so whatever breaks
 * one off has to reset them, as halt does.
 */
import { Guides } from '../../config/guides';
import { tellFeatures } from '../../core/feature';
import { RmList } from '../../core/net/RmList';
import { SocketService } from '../../core/net/SocketService';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { countDown } from '../../core/time/countdown';
import { TimeUtil } from '../../core/time/TimeUtil';
import { signButton } from '../../core/ui/SignButton';
import { BOTTOM_BAR, clockWell, lacquer, plaque, SCREEN, screenBackdrop } from '../../core/ui/style';
import { UIPanel } from '../../core/ui/UIComponent';
import { closest, TAP, type Touch } from '../../engine/component';
import { group, image, scroller } from '../../engine/kit';
import type { Scroller } from '../../engine/scroller';
import { each, part, skin, skinned } from '../../engine/skin';
import { stopTweens, tween } from '../../engine/tween';
import { Alert } from '../../widgets/dialogs/Alert';
import { RulePanel } from '../../widgets/dialogs/RulePanel';
import { arriveAt, leaveForNext } from './arrivals';
import { MiJingTshPanel2 } from './MiJingAdventure';
import { MiJingBagPanel } from './MiJingBagPanel';
import { MiJingRzhPanel } from './MiJingBlessings';
import { ask } from './MiJingCommands';
import { Kind, MiJingData, type PointVo, positionOf } from './MiJingData';
import { MiJingChFEvent, MiJingEvent1, MiJingMoveEvent, MiJingStageEvent } from './MiJingEvents';
import { MiJingMainRender } from './MiJingMainRender';
import { MiJingRender } from './MiJingRender';
import { MiJingRolePanel, MiJingRolePanel1 } from './MiJingRolePanels';
import { POINTS } from './rules';
import { Traveller } from './Traveller';
import { MiJingDefinition, MiJingPosDefinition } from './tables';

/** Width and height of the map. */
const MAP_SIZE = 2000;
/** Place of the player in the view, on a screen of the least height. */
const MIDDLE = { x: 353, y: 560 };
/** Pixels outside the view in which points are still drawn, because figures are larger than their points. */
const AROUND = { x: 90, above: 70, below: 170 };
/** Milliseconds in which the figure walks to the next point. */
const STEP_TIME = 300;
/** Milliseconds until the next step begins. */
const STEP_INTERVAL = 303;
/** Milliseconds of the flash before a find opens. */
const FLASH_TIME = 600;

const RULES = 1007744 /* 一 点击地图上的… */;
const CLOSED = 100242 /* 先走完前面的秘境… */;

/** Middle and scale of each gate on the way up to the portal. */
const gates = [
  [104, 885, 1.06],
  [318, 905, 1.05],
  [532, 868, 1.03],
  [546, 706, 0.95],
  [340, 737, 0.95],
  [134, 711, 0.93],
  [94, 557, 0.86],
  [282, 572, 0.86],
  [468, 546, 0.84],
  [430, 410, 0.76],
];

const sign = { y: 6, width: 84, height: 84 };

const MiJingPanelSkin = skin(
  'MiJingPanelSkin',
  { ...SCREEN, touchThrough: true },
  screenBackdrop('263_bg_jpg'),
  group(
    'stages',
    { left: 0, right: 0, centerY: 0, height: SCREEN.height },
    clockWell('opensIn', { centerX: 0, y: 300, width: 250 }),
    each('gate', gates.length, (k) => {
      // The table gives middles, but a gate is placed by its left top corner. Half its width of
      // 176, times the scale, leads from one to the other: 104 - 88 * 1.06 = 10.72 for the first
      // gate.
      const [x, y, scale] = gates[k];
      return part(MiJingMainRender)({ x: x - 88 * scale, y: y - 68 * scale, scaleX: scale, scaleY: scale });
    }),
  ),
  group(
    'allGroup',
    { left: 0, right: 0, top: 0, bottom: BOTTOM_BAR },
    scroller(
      'bar',
      { left: 0, right: 0, top: 0, bottom: 0, bounce: false, bars: false },
      group('map', { width: MAP_SIZE, height: MAP_SIZE }, image('bg', { width: MAP_SIZE, height: MAP_SIZE })),
    ),
    plaque('nameLb', { centerX: 0, y: 104, width: 282 }),
    lacquer(
      'img',
      { bottom: 12, height: 96 },
      clockWell('endsIn', { x: 18, y: 30, width: 250 }),
      signButton('ruleBtn', { ...sign, x: 314, up: '263_json.rules', textId: 1007725 /* 规则 */ }),
      signButton('bagBtn', { ...sign, x: 414, up: '263_json.bag', textId: 1007737 /* 行囊 */ }),
      signButton('lvBtn', { ...sign, x: 514, up: '263_json.blessings', textId: 1007708 /* 祝福 */ }),
    ),
  ),
);

const leftText = (ms: number): string => getLanguage(1007501 /* 剩余 */) + TimeUtil.formatDays(ms, 1007502 /* {0}… */);

/** The gates to the stages of the realm, or the map of the stage that the player has entered. */
export class MiJingPanel extends skinned(UIPanel, MiJingPanelSkin) {
  readonly roleHuan = new MiJingRolePanel();
  readonly roleHuan1 = new MiJingRolePanel1();
  private points: MiJingRender[] = [];
  private role = new Traveller();
  private walks = false;
  /** The point that opens after the flash. */
  private found = 0;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.points = Array.from({ length: POINTS }, () => this.map.addChild(new MiJingRender()));
    this.map.addChild(this.role);
    // Children are drawn in the order of zIndex. The map picture gets -1 to stay below the points,
    // while the figure's index follows its y.
    this.map.sortableChildren = true;
    this.bg.zIndex = -1;
    const realm = MiJingData.instance;
    this.display(realm, ['update'], this.showView);
    this.watch(realm, ['startNum'], this.halt);
    this.watch(realm, ['update1'], this.centre);
    this.watch(realm, ['moveChange'], this.step);
    this.watch(realm, ['shjianchfChange'], () => {
      this.showMap();
      ask(new MiJingEvent1());
    });
    this.watch(realm, ['storyChange'], () => MiJingTshPanel2.instance.show(realm.story));
    this.watch(realm, ['topUpdate'], () => this.send(this.roleHuan, realm.topUpdate));
    this.watch(realm, ['topUpdate1'], () => this.send(this.roleHuan1, realm.topUpdate1));
    this.bar.on('scroll', this.bring, this);
    for (const gate of this.gates) gate.on(TAP, () => this.enter(gate));
    this.map.on(TAP, ({ target }: Touch) => {
      const point = closest(target, MiJingRender)?.data;
      if (point) this.choose(point);
    });
    this.ruleBtn.on(TAP, () => RulePanel.instance.show(RULES, 4));
    this.bagBtn.on(TAP, () => MiJingBagPanel.instance.show());
    this.lvBtn.on(TAP, () => MiJingRzhPanel.instance.show());
  }

  override show(): void {
    const realm = MiJingData.instance;
    // Clears what an earlier visit may have left, so that no old steps are walked and no old find
    // opens.
    this.walks = false;
    this.found = 0;
    realm.pos1 = [];
    realm.sendNobody();
    this.roleHuan.hide();
    this.roleHuan1.hide();
    super.show();
    this.tick(() => {
      if (this.allGroup.visible) for (const point of this.points) if (point.renderable) point.showYY();
    });
    ask(new MiJingEvent1());
  }

  private send(panel: MiJingRolePanel | MiJingRolePanel1, isSent: boolean): void {
    if (!isSent) panel.hide();
    else {
      this.addChild(panel);
      panel.show();
    }
  }

  /** Shows either the gates or the map. */
  private showView(): void {
    const realm = MiJingData.instance;
    // Both are needed: startNum tells the stage, but there is nothing to draw until the list of
    // its points is there.
    const isIn = realm.startNum > 0 && realm.allList.length > 0;
    this.allGroup.visible = isIn;
    this.stages.visible = !isIn;
    if (isIn) this.showMap();
    else {
      const stages = MiJingDefinition.instance.getListVo();
      for (const [k, gate] of this.gates.entries()) gate.data = stages[k];
    }
    countDown(isIn ? this.endsIn : this.opensIn, realm.endTime, { text: leftText });
  }

  private showMap(): void {
    const { stage, startNum, allList } = MiJingData.instance;
    this.bg.source = `${stage.map}_jpg`;
    // The names are one text split at semicolons, and stages count from 1, so startNum 2 takes the
    // entry at index 1.
    this.nameLb.text = getLanguage(1007707 /* {0}秘… */, getLanguage(1007727 /* 竹影;铜… */).split(';')[startNum - 1]);
    // Renders beyond the end of allList get undefined, so code that reads data has to allow for
    // it.
    for (const [k, point] of this.points.entries()) point.data = allList[k];
    this.bring();
  }

  /** Shows only the points in view. */
  private bring(): void {
    const { scrollH, scrollV, width, height } = this.bar;
    for (const point of this.points) {
      const [x, y] = [point.x - scrollH, point.y - scrollV];
      // The margin named below is applied at the top edge, because a figure whose point is above
      // the view can still reach down into it. So a point at y = -150 is drawn and one at y = -180
      // is not.
      point.inView =
        x > -AROUND.x - point.width && x < width + AROUND.x && y > -AROUND.below && y < height + AROUND.above;
    }
  }

  private get gates(): MiJingMainRender[] {
    return gates.map((_, k) => this[`gate${k}`]);
  }

  private enter(gate: MiJingMainRender): void {
    const { stage, lord_level } = gate.data;
    // The order matters: once the stage is known to be in stageAll, a gate that is not open can
    // only mean too low a level, which is what the second message says.
    if (!MiJingData.instance.stageAll.includes(stage)) ErrorCode.addCode(CLOSED);
    else if (!gate.isOpen) ErrorCode.addLanguage(getLanguage(1007701 /* 达到{0}级才能… */, lord_level));
    else {
      Alert.instance.show(getLanguage(1007743 /* 进入第{0}处秘… */, stage), () => {
        ask(new MiJingStageEvent({ num: stage }));
        tellFeatures('guideStep', Guides.realm, 3);
      });
    }
  }

  /** Called when the map has arrived. Moves the player into the middle, unless a walk goes on. */
  private centre(): void {
    const { myPos } = MiJingData.instance;
    this.role.dress();
    // During a walk the steps own the figure's position. As step sets myPos before the figure gets
    // there, placing it here would make it jump ahead.
    if (!this.walks) {
      const place = positionOf(MiJingPosDefinition.instance.getVo(myPos));
      this.role.position.copyFrom(place);
      this.role.zIndex = place.y + 1;
      this.role.run(false);
      this.follow(place);
    }
    this.showView();
  }

  private follow({ x, y }: { x: number; y: number }): void {
    const { width, height } = this.bar;
    // Keeps the view inside the map. With a view 640 wide, x 1900 asks for 1547 and gets 2000 -
    // 640 = 1360, while x 100 asks for -253 and gets 0.
    const within = (at: number, room: number) => Math.min(Math.max(0, at), MAP_SIZE - room);
    // The view and the bottom bar together make up the screen's height. Half of what exceeds the
    // least height moves the middle down: 100 pixels more give 610 instead of 560.
    const middle = MIDDLE.y + (height + BOTTOM_BAR - SCREEN.height) / 2;
    stopTweens(this.bar);
    tween<Scroller>(this.bar).to(
      { scrollH: within(x - MIDDLE.x, width), scrollV: within(y - middle, height) },
      STEP_TIME,
    );
  }

  private choose({ pos, type }: PointVo): void {
    const { isNext, nextStage, myPos } = MiJingData.instance;
    // Tested before the check for the same point, so tapping the exit works even while the player
    // stands on it.
    if (type.id === Kind.exit && isNext && nextStage) leaveForNext(nextStage, true);
    else if (pos.id !== myPos) {
      // A find still waiting for the end of its flash is requested now, ahead of the move, so
      // walking on does not lose it.
      this.open();
      ask(new MiJingMoveEvent({ num: pos.id }));
    }
  }

  private step(): void {
    const realm = MiJingData.instance;
    const next = realm.pos1.shift();
    if (next === undefined) return;
    realm.myPos = next;
    const place = positionOf(MiJingPosDefinition.instance.getVo(next));
    const { role } = this;
    this.walks = true;
    role.face(place.x);
    role.run(place.x !== role.x || place.y !== role.y);
    // Uses the lower of the two places for the whole step, so a figure walking up does not slip
    // behind things near its start.
    role.zIndex = Math.max(place.y, role.y) + 1;
    stopTweens(role);
    tween(role).to({ ...place }, STEP_TIME);
    this.follow(place);
    // The queue is looked at when the timer ends, so steps added meanwhile are walked too. At 303
    // ms the tween of 300 has had its time. The name 'step' lets halt call the timer off.
    this.after(STEP_INTERVAL, () => (realm.pos1.length ? this.step() : this.arrive()), 'step');
  }

  /** Stops a walk where the figure is. Nothing happens there. */
  private halt(): void {
    stopTweens(this.role);
    this.walks = false;
    // The flash timer may still run, but without a found id open sends nothing.
    this.found = 0;
    this.callOff('step');
  }

  private arrive(): void {
    // The player has started another walk, which goes on from here. If the server refuses it, this one ends after all.
    if (SocketService.instance.unanswered.includes(RmList.WAR_MIJINGYDONG.command)) {
      // Waits under the same timer name, so halt can end this too.
      this.after(STEP_INTERVAL, () => this.arrive(), 'step');
      return;
    }
    const realm = MiJingData.instance;
    const { posID, posTypeID } = realm;
    this.walks = false;
    this.role.run(false);
    this.role.face(positionOf(MiJingPosDefinition.instance.getVo(posID)).x);
    // Other kinds go on at once. A find flashes for 600 ms first, and found keeps its id until
    // open sends it.
    if (posTypeID !== Kind.found) {
      arriveAt(posTypeID, realm.getShJian(posID));
      return;
    }
    this.points.find(({ data }) => data?.pos.id === posID)?.showeEff();
    this.found = posID;
    this.after(FLASH_TIME, () => this.open(), 'flash');
  }

  /** Opens a find, unless the player has walked on. */
  private open(): void {
    const { found } = this;
    // Cleared before sending, so a find is requested once although both choose and the flash timer
    // call this method.
    this.found = 0;
    if (found) ask(new MiJingChFEvent({ id: found }));
  }
}
