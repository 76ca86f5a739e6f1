/*
 * Draws one garden, the player's own or a visited one, and turns taps into requests to the server.
 * Nothing here changes the garden: answers are stored in YaoyuanData, whose counters then rise and
 * call `draw` or the lighter `showCounts`. `draw` copies the visited garden into `visited`, and
 * that field decides what the buttons do: at home they harvest or ripen, elsewhere they steal.
 * Purchases go through a confirmation whose price is a function, because time and harvests can
 * change it meanwhile.
 */
import { Attempts } from '../../config/attempts';
import { Functions } from '../../config/functions';
import { Guides } from '../../config/guides';
import { tuned } from '../../config/loading/ConfigDefinition';
import { RedDots } from '../../config/redDots';
import { Tuning } from '../../config/tuning';
import { EffectUtil } from '../../core/anim/EffectUtil';
import { UI_ID_YAOYUAN } from '../../core/constants';
import { tellFeatures } from '../../core/feature';
import { type MvcEvent, MvcEventDispatcher } from '../../core/mvc/events';
import { HongDianData } from '../../core/redDots/HongDianData';
import { Codes } from '../../core/text/codes';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { countDown, stopCountdown, timeLeft } from '../../core/time/countdown';
import { TimeUtil } from '../../core/time/TimeUtil';
import { backButton, helpButton, inMiddle, lacquer, paper, plusButton, redDot, SCREEN } from '../../core/ui/style';
import { UIUtil } from '../../core/util/UIUtil';
import { assign } from '../../engine/assign';
import { closest, TAP, type Touch } from '../../engine/component';
import { button, image, label, progressBar, richLabel } from '../../engine/kit';
import { each, skin, skinned } from '../../engine/skin';
import { MINUTE } from '../../engine/units';
import { RoleData } from '../../player/RoleData';
import { VipPowerDefinition } from '../../shop/vip/tables';
import { VipData } from '../../shop/vip/VipData';
import { BuyTimesPanel } from '../../widgets/dialogs/BuyTimesPanel';
import { GoldAlertPanel } from '../../widgets/dialogs/GoldAlertPanel';
import { RulePanel } from '../../widgets/dialogs/RulePanel';
import { RecordPanel } from '../../widgets/log/RecordPanel';
import { Module } from '../../widgets/Module';
import { showLeft } from '../../widgets/modes/showLeft';
import { restingButton } from '../../widgets/RestingButton';
import { feastGroup } from './FeastGroup';
import { BEDS, LAST_LEVEL } from './rules';
import { YaoyuanDefinition } from './tables';
import { bed, YaoyuanBed } from './YaoyuanBed';
import { gardenLevel, openBeds, YaoyuanData, type YaoyuanGarden } from './YaoyuanData';
import {
  YaoyuanEvent,
  YaoyuanGardenEvent,
  YaoyuanHfEvent,
  YaoyuanLvEvent,
  YaoyuanPickEvent,
  YaoyuanStealEvent,
} from './YaoyuanEvents';
import { YaoyuanFjPanle } from './YaoyuanFjPanle';

const Refusals = { noHarvests: 100118 /* 今日的采收次数用… */ } as const;

/** Height of the area above the bottom bar. */
const FOOT_HEIGHT = 124;
/** Middle of each bed. */
const places = [
  [223, 480],
  [477, 480],
  [223, 676],
  [477, 676],
];

/**
 * `places` holds the middles of the beds, so half a bed is taken off to get its corner: the first
 * bed, with its middle at 223, 480, starts at 98, 398. The beds are named `bed0`, `bed1` and so
 * on, and the getter `beds` relies on these names.
 */
const YaoyuanModuleSkin = skin(
  'YaoyuanModuleSkin',
  SCREEN,
  image('bg', { source: '214_bg_jpg', centerX: 0, centerY: 0, touchEnabled: false }),
  inMiddle(
    1136,
    each('bed', BEDS.length, (k) => bed({ x: places[k][0] - 125, y: places[k][1] - 82 })),
  ),
  helpButton('ruleBtn', { x: 18, y: 110, width: 56, height: 56 }),
  button('recordBtn', { kind: 'plain', up: '214_json.log', x: 82, y: 108 }, redDot()),
  lacquer(
    { x: 160, y: 104, width: 328, height: 88 },
    label('lv', { look: 'body', x: 20, y: 12, width: 130, fit: true }),
    label('addlv', { look: 'gain', size: 20, x: 158, y: 15, width: 150, align: 'right', fit: true }),
    progressBar('ebg', { x: 16, y: 46, width: 296, height: 30, fill: 'green' }),
  ),
  button(
    'pic',
    { kind: 'plain', x: 500, y: 104, width: 116, height: 92 },
    label({ look: 'count', left: 0, right: 0, bottom: 0, align: 'center', textId: 1002422 /* 升级 */ }),
  ),
  feastGroup('feast', { x: 14, y: 200, visible: false }),
  paper(
    { bottom: FOOT_HEIGHT, height: 150 },
    richLabel('harvests', { look: 'onPaper', x: 22, y: 18, width: 186, fit: true }),
    plusButton('buyBtn', { x: 208, y: 6, width: 52, height: 52 }),
    richLabel('thefts', { look: 'onPaper', x: 350, y: 18, width: 150, fit: true }),
    label('theftsReturn', { look: 'noteOnPaper', x: 504, y: 21, width: 94, align: 'right', fit: true }),
    restingButton('visitBtn', { x: 18, y: 62, width: 216, height: 72, kind: 'second' }),
    button('pickBtn', { x: 250, y: 62, width: 348, height: 72 }),
  ),
  backButton('ret', { x: 14, y: 16 }),
);

/**
 * Requests carry the window's id, under which the garden's events are dispatched.
 */
const ask = (event: MvcEvent): void => MvcEventDispatcher.dispatch(UI_ID_YAOYUAN, event);

/** The garden's window. It shows the player's own garden, or another one from which the player can take herbs. */
export class YaoyuanModule extends skinned(Module, YaoyuanModuleSkin) {
  override title = '214_json.214_19';
  /** The garden that the window shows. Undefined at home. */
  private visited?: YaoyuanGarden;

  /**
   * The index in this array is the bed's place in `outputList`, `recoverySecList` and each
   * `pickList`, so the order must stay that of BEDS.
   */
  private get beds(): YaoyuanBed[] {
    return BEDS.map((k) => this[`bed${k}`]);
  }
  /**
   * The visited garden comes first. Without one, this is the player's garden, which is undefined
   * until the server has answered.
   */
  private get garden(): YaoyuanGarden | undefined {
    return this.visited ?? YaoyuanData.instance.yaoyuan;
  }

  protected override childrenCreated(): void {
    super.childrenCreated();
    // This button lies above the header's own button.
    this.addChild(this.ret);
    // `draw` shows this button during a visit, when the header's own back button is hidden.
    this.ret.visible = false;
    UIUtil.showMc(this.pic, 'yaoyuanlevel', { x: 58, y: 36, index: 1 });
    const garden = YaoyuanData.instance;
    // Both counters lead to the same method, since `draw` finds out from the data which garden to
    // show.
    this.watch(garden, ['update', 'stealupdate'], this.draw);
    // These counters leave the beds as they are and renew only the numbers at the bottom.
    this.watch(garden, ['numupdate', 'countpdate'], this.showCounts);
    this.watch(garden, ['hdupdate'], () => this.feast.refresh());
    this.watch(HongDianData.instance, ['update'], this.showNews);
    // While the window is closed, it ignores bought levels and new lists of gardens. At the next visit, they would be
    // old news.
    this.hear(garden, ['teXiaoupdate'], () => this.celebrate());
    this.hear(garden, ['changeupdate'], () => YaoyuanFjPanle.instance.show());
    this.listen();
  }

  private listen(): void {
    this.ruleBtn.on(TAP, () => RulePanel.instance.show(1005007 /* 一 培养英雄要用… */, 3));
    this.recordBtn.on(TAP, () => {
      // Opening the log counts as having seen the visitors, so the red dot goes out here and not
      // when the window opens.
      HongDianData.instance.delHongdian(RedDots.gardenVisited);
      RecordPanel.instance.show(Functions.garden, 1002425 /* 药园记录 */);
    });
    this.buyBtn.on(TAP, () => BuyTimesPanel.instance.show(VipPowerDefinition.instance.getVo(Attempts.garden)));
    this.visitBtn.on(TAP, () => ask(new YaoyuanGardenEvent()));
    // `visited` is looked up at the tap, so the button acts on the garden that was drawn last.
    this.pickBtn.on(TAP, () => (this.visited ? this.stealAll(this.visited) : this.pickAll()));
    this.pic.on(TAP, () => this.buyLevel());
    this.ret.on(TAP, () => this.askFor(RoleData.instance.pid));
    // One listener serves all beds. A tap outside the beds finds no bed, which gives place -1 and
    // ends here. Within a bed, only its two buttons react.
    this.on(TAP, ({ target }: Touch) => {
      const place = this.beds.indexOf(closest(target, YaoyuanBed)!);
      if (place < 0) return;
      if (target === this.beds[place].btn) this.pick(place);
      if (target === this.beds[place].add) this.ripen([place]);
    });
  }

  private askFor(pid: string | number): void {
    ask(new YaoyuanEvent({ pid, opens: true }));
  }

  /**
   * Another part of the game can leave a player's id in `pid` before the window opens. It is used
   * once and set back to -1, so that the next opening leads home again. The garden is asked for
   * each time, because others may have taken herbs since the last answer.
   */
  override showPanel(): void {
    const garden = YaoyuanData.instance;
    const pid = Number(garden.pid) > 0 ? garden.pid : RoleData.instance.pid;
    garden.pid = -1;
    this.askFor(pid);
    this.showNews();
    tellFeatures('guideStep', Guides.garden, 1);
  }

  /** Shows whether another player has been in the garden since the last visit. */
  private showNews(): void {
    this.note.visible = HongDianData.instance.getState(RedDots.gardenVisited);
    this.feast.refresh();
  }

  /**
   * Draws everything that depends on the garden. The buttons for going back and for the level are
   * set before the check for a missing garden, so they fit the place even while there is nothing
   * else to draw.
   */
  private draw(): void {
    this.visited = YaoyuanData.instance.yaoyuanGarden;
    const { garden, visited } = this;
    this.ret.visible = !!visited;
    this.pic.visible = this.topUi.backBtn.visible = !visited;
    if (!garden) return;
    const { lv, exp, outputList, recoverySecList } = garden;
    const level = gardenLevel(garden);
    this.lv.text = getLanguage(1002407 /* 药园{0}级 */, lv);
    this.addlv.text = lv > 1 ? `${getLanguage(1002408 /* 增产 */)} ${100 * (lv - 1)}%` : '';
    const isLast = lv >= LAST_LEVEL;
    // The last level has no next one, so the bar takes the need of the level before it and is
    // drawn full. If that need were 300, the text would be 300/300 whatever the experience is.
    const need = isLast ? YaoyuanDefinition.instance.getVo(LAST_LEVEL - 1).nextexp : level.nextexp;
    const value = isLast ? need : exp;
    assign(this.ebg, { maximum: need, value, text: `${value}/${need}` });
    // At home a bed is due when its time is over, even if thieves have left few herbs. Elsewhere
    // it must hold more than the level's `restrict`.
    const open = visited ? openBeds(visited) : BEDS.filter((k) => YaoyuanData.instance.isRipe(k));
    for (const [place, view] of this.beds.entries()) {
      view.show({
        place,
        output: outputList[place],
        most: level.number,
        ripeAt: visited ? 0 : recoverySecList[place],
        isDue: open.includes(place),
        // Only the player's own beds get a time above 0, so it is the own garden that is asked for
        // again when herbs have grown.
        ripened: () => this.askFor(RoleData.instance.pid),
      });
    }
    const data = YaoyuanData.instance;
    // `setGarden` sets this flag for each answer. The button therefore rests after a garden has
    // come from the server, but not when a harvest or a theft merely causes a redraw. Clearing the
    // flag afterwards keeps one answer from counting twice.
    if (data.yaoyuanIstrue) this.visitBtn.rest();
    data.yaoyuanIstrue = false;
    this.visitBtn.text = getLanguage(visited ? 1002417 /* 换一家 */ : 1002409 /* 串门 */);
    // At home this text must follow the same condition as `pickAll`: with no ripe bed, the button
    // offers to ripen them all.
    this.pickBtn.text = getLanguage(visited || open.length ? 1002410 /* 全部采收 */ : 1002420 /* 全部催熟 */);
    this.showCounts();
    this.feast.refresh();
  }

  /**
   * Shows the harvests and thefts that are left. Both belong to the player, also during a visit.
   */
  private showCounts(): void {
    const { stealNum, stealUpdateSec } = YaoyuanData.instance;
    const most = VipData.instance.getTimesBase(Attempts.garden);
    showLeft(this.harvests, 1002406 /* 今日采收 */, VipData.instance.getLastTime(Attempts.garden), most);
    showLeft(this.thefts, 1002405 /* 可偷采 */, stealNum, tuned(Tuning.gardenThefts));
    // An earlier countdown has to end before the label may be hidden. Otherwise it would run on
    // unseen and send its request at the end.
    stopCountdown(this.theftsReturn);
    // The time matters only while thefts are missing: at 10/10 the label stays hidden, at 6/10 it
    // shows when the number rises.
    this.theftsReturn.visible = stealNum < tuned(Tuning.gardenThefts) && timeLeft(stealUpdateSec) > 0;
    if (!this.theftsReturn.visible) return;
    countDown(this.theftsReturn, stealUpdateSec, {
      text: (left) => `(${TimeUtil.format(left, true)})`,
      // Without `opens`, the answer renews the player's numbers and doesn't take the player away
      // from a garden being visited.
      done: () => ask(new YaoyuanEvent({ pid: RoleData.instance.pid })),
    });
  }

  private celebrate(): void {
    // The places are measured inside the middle group, so its offset is added to get the height in
    // the window.
    for (const [x, y] of places) EffectUtil.showEft('hero_level_up_mc', x, y + this.grpMid.y);
  }

  /** Called when the player taps a ripe bed. */
  private pick(place: number): void {
    if (this.visited) this.steal(this.visited, [place]);
    else ask(new YaoyuanPickEvent({ pickList: [place] }));
    tellFeatures('guideStep', Guides.garden, 2);
  }

  /**
   * Ripening comes first and needs no harvest to be left. After that, the ripe beds are cut to the
   * harvests that remain: with beds 0, 1 and 3 ripe and 2 harvests left, beds 0 and 1 are asked
   * for.
   */
  private pickAll(): void {
    const ripe = BEDS.filter((k) => YaoyuanData.instance.isRipe(k));
    const left = VipData.instance.getLastTime(Attempts.garden);
    if (!ripe.length) this.ripen(BEDS);
    else if (left <= 0) ErrorCode.addCode(Refusals.noHarvests);
    else ask(new YaoyuanPickEvent({ pickList: ripe.slice(0, left) }));
  }

  /**
   * Offers to ripen beds for gold. The server is asked only after the player has agreed.
   */
  private ripen(pickList: number[]): void {
    // The time left shrinks while the question is open, so the price is computed on demand. Each
    // bed is rounded up to whole minutes by itself: two beds with 90 seconds left cost 4 minutes,
    // not 3. A total of 0 becomes undefined, which stands for no price.
    const price = () => {
      const { recoverySecList = [] } = YaoyuanData.instance.yaoyuan ?? {};
      const minutes = pickList.reduce((sum, k) => sum + Math.ceil(timeLeft(recoverySecList[k]) / MINUTE), 0);
      return minutes * tuned(Tuning.gardenMinute) || undefined;
    };
    const agreed = () => ask(new YaoyuanHfEvent({ pickList }));
    GoldAlertPanel.instance.show(price, agreed, getLanguage(1002424 /* 浇上灵泉，立刻成… */));
  }

  /** Takes herbs from the first beds, as many as the player has thefts left. */
  private stealAll(garden: YaoyuanGarden): void {
    this.steal(
      garden,
      openBeds(garden).filter((k) => k < YaoyuanData.instance.stealNum),
    );
  }
  /**
   * Checks a theft before the server is asked. Missing thefts are reported first. Then a single
   * bed that isn't open refuses the whole list, as does an empty list. The herbs known here can be
   * out of date, so the server may still refuse.
   */
  private steal(garden: YaoyuanGarden, pickList: number[]): void {
    const open = openBeds(garden);
    if (YaoyuanData.instance.stealNum <= 0) ErrorCode.addCode(Codes.noThefts);
    else if (!pickList.length || pickList.some((k) => !open.includes(k))) ErrorCode.addCode(Codes.gardenBare);
    else ask(new YaoyuanStealEvent({ pid: garden.pid, pickList }));
  }

  /**
   * Asks for the experience that is missing, not for a whole level. With 4 of 300 points, the
   * price is that of 296 points.
   */
  private buyLevel(): void {
    const { yaoyuan } = YaoyuanData.instance;
    if (!yaoyuan) return;
    const { lv } = yaoyuan;
    if (lv >= LAST_LEVEL) {
      ErrorCode.addCode(Codes.gardenHighest);
      return;
    }
    // A harvest may raise the level while the question is open.
    const price = () => {
      const garden = YaoyuanData.instance.yaoyuan;
      return garden?.lv === lv ? (gardenLevel(garden).nextexp - garden.exp) * tuned(Tuning.gardenPoint) : undefined;
    };
    // “立刻升到下一级” “级别越高，产量越多”
    GoldAlertPanel.instance.show(price, () => ask(new YaoyuanLvEvent()), getLanguage(1002419), getLanguage(1002421));
  }
}
