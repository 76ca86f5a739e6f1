/*
 * Shows the lords of the tower, the player's own seat with its income, and the pause between
 * fights, all read from `TowerData`. Commands change that state first and then raise a counter,
 * and the counters watched here decide which parts are drawn again. The list gets its rows once;
 * later changes only make its cells redraw. A tap on a seat's button ends in `take`, which either
 * asks the server for a free seat or notes the opponent and opens the war scene.
 */
import { WarData } from '../../battle/WarData';
import { getRewards } from '../../config/formats/rewards';
import { Functions } from '../../config/functions';
import { tuned } from '../../config/loading/ConfigDefinition';
import { RedDots } from '../../config/redDots';
import { Tuning } from '../../config/tuning';
import { Wars } from '../../config/wars';
import { SCENE_ID_WAR, UI_ID_TONGQUETAI } from '../../core/constants';
import { tellFeatures } from '../../core/feature';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { HongDianData } from '../../core/redDots/HongDianData';
import { Codes } from '../../core/text/codes';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { countDown } from '../../core/time/countdown';
import { TimeUtil } from '../../core/time/TimeUtil';
import { SceneManager } from '../../core/ui/SceneManager';
import { signButton } from '../../core/ui/SignButton';
import { lacquer, paper, plusButton, redDot, SCREEN, scrollList } from '../../core/ui/style';
import { UIPanel } from '../../core/ui/UIComponent';
import { AutoUtil } from '../../core/util/AutoUtil';
import { assign } from '../../engine/assign';
import { closest, TAP, type Touch } from '../../engine/component';
import { group, image, label, richLabel } from '../../engine/kit';
import { column } from '../../engine/layouts';
import { skin, skinned } from '../../engine/skin';
import { tween } from '../../engine/tween';
import { RoleData } from '../../player/RoleData';
import { GoldAlertPanel } from '../../widgets/dialogs/GoldAlertPanel';
import { RulePanel } from '../../widgets/dialogs/RulePanel';
import { showTappedItem } from '../../widgets/dialogs/ShowRewardPanel';
import { SmallGoodRender2 } from '../../widgets/goods/itemCells';
import { RecordPanel } from '../../widgets/log/RecordPanel';
import { withValue } from '../../widgets/withValue';
import { SingleRoleData } from '../profiles/SingleRoleData';
import { BLOCK } from './rules';
import { TowerBaZHRender } from './TowerBaZHRender';
import { TowerData } from './TowerData';
import { TowerBaZHCdEvent, TowerBaZHStartEvent } from './TowerEvents';
import { TowerLordDefinition } from './tables';

/** Height of a seat in the list, including the gap below it. */
const SEAT_HEIGHT = 130;
/**
 * A list with no more seats than this isn't scrolled to the player's part.
 */
const SEATS_IN_VIEW = 4;
/** Colour of names and seats behind their captions. */
const LIT = '#ffd86a';

const right = { align: 'right', fit: true } as const;

/**
 * The names given here are the members that the panel uses below, such as `restBox`, `cost` and
 * `add`, so rename them in both places.
 */
const TowerBaZHPanelSkin = skin(
  'TowerBaZHPanelSkin',
  { ...SCREEN, touchThrough: true },
  image('hall', { source: '226bg1_jpg', centerX: 0, top: -100, touchEnabled: false }),
  signButton('ruleBtn', { up: 'kit_json.help', textId: 1002202 /* 规则 */, x: 12, y: 106 }),
  signButton('recordBtn', { up: '226_json.log', textId: 1002203 /* 战报 */, x: 552, y: 106 }, redDot()),
  lacquer(
    { y: 336, height: 128 },
    richLabel('nameLb', { look: 'body', x: 22, y: 12, width: 300, fit: true }),
    label('zdl', { look: 'note', x: 400, y: 14, width: 196, ...right }),
    richLabel('myname', { look: 'body', x: 22, y: 48, width: 190, fit: true }),
    group('cost', { x: 214, y: 44 }),
    label('timeLb', { look: 'note', x: 424, y: 52, width: 172, ...right }),
    label('timeLb0', { look: 'note', x: 400, y: 88, width: 196, ...right, textId: 1003309 /* 奖励由邮件送达 */ }),
    group(
      'restBox',
      { x: 18, y: 80, width: 290, height: 44 },
      label('lb', { look: 'note', x: 4, y: 9, textId: 1003327 /* 再战冷却 */ }),
      label('restsFor', { look: 'warning', x: 100, y: 6, width: 116 }),
      plusButton('add', { x: 222, y: 0, width: 44, height: 44 }),
    ),
  ),
  paper(
    { top: 466, bottom: 118 },
    scrollList('bar', 'list', {
      x: 12,
      top: 18,
      bottom: 12,
      width: 592,
      itemRenderer: () => TowerBaZHRender,
      layout: column({ vgap: 6 }),
    }),
  ),
);

/** Lists the seats of the tower's lords. Players can take a free seat, or fight for one. */
export class TowerBZHPanel extends skinned(UIPanel, TowerBaZHPanelSkin) {
  protected override childrenCreated(): void {
    super.childrenCreated();
    const tower = TowerData.instance;
    this.bar.bars = false;
    // There is nothing to show in these two until the state of the seats is known. `showRest` and
    // `showOwn` bring them back.
    this.restBox.visible = this.cost.visible = false;
    this.timeLb.text = `${getLanguage(1003308 /* 发放时间 */)} ${getLanguage(1003331 /* 每日零点 */)}`;
    // The rows are set only here. `TowerData` writes lords into its row objects in place, so
    // redrawing the cells is enough as long as `getList` hands both of them the same objects.
    this.list.dataProvider = TowerLordDefinition.instance.getList();
    this.watch(tower, ['bazhUpdate'], this.refresh);
    this.watch(tower, ['zhDouUpdate', 'zhDouZhUpdate'], this.showSeats);
    // Pictures of other lords are requested only after the seats have arrived, so the seats are
    // drawn again when the faces change.
    this.watch(SingleRoleData.instance, ['faces'], this.showSeats);
    this.watch(tower, ['cdChange'], this.showRest);
    this.display(HongDianData.instance, ['update'], this.showNote);
    this.ruleBtn.on(TAP, () => RulePanel.instance.show(1005043 /* 一 登上{0}，… */, 5));
    this.recordBtn.on(TAP, () => {
      HongDianData.instance.delHongdian(RedDots.towerSeatLost);
      RecordPanel.instance.show(Functions.tower, 1003325 /* 高塔记录 */);
    });
    this.add.on(TAP, () => this.endRest());
    this.list.on(TAP, (tap: Touch) => this.tapped(tap));
  }

  private refresh(): void {
    this.showSeats();
    this.zdl.text = `${getLanguage(1003307 /* 我的战力 */)} ${AutoUtil.getNumberStr(RoleData.instance.power)}`;
    this.showRest();
    // Comes after each answer about the seats, but `scroll` does nothing unless `towerBol` is set,
    // so later updates leave the list where the player moved it.
    this.after(100, () => this.scroll(), 'scroll');
  }

  private get seats(): TowerBaZHRender[] {
    return this.list.cellsOf(TowerBaZHRender);
  }

  /** Shows the lord with the highest seat. */
  private showFirst(): void {
    const tower = TowerData.instance;
    // Even if all seats are free this is a row, with `occupyLevel` 0, so that value must be
    // checked before the name is used. It is undefined only while the list is empty.
    const first = tower.getOneBazhu();
    // `move` empties the row of the seat that the player takes, so the player may be missing from
    // the list and `level` has to be compared too. With an own seat at 40 and the best listed lord
    // at 30, the player is shown. Equal levels mean that the row is the player's own.
    const isOwn = tower.level > 0 && (first?.occupyLevel ?? 0) <= tower.level;
    // “暂无”
    const name = isOwn ? RoleData.instance.nickName : first?.occupyLevel ? first.roleName : getLanguage(1003332);
    this.nameLb.runs = withValue(`${getLanguage(1003305 /* 最高塔主 */)}: `, name, LIT);
  }

  /** Shows the player's own seat and its income. */
  private showOwn(): void {
    const { level } = TowerData.instance;
    // The remainder of 0 is 0 as well, so the first condition is what rules out a player without a
    // seat.
    const isSeated = level >= BLOCK && level % BLOCK === 0;
    const seat = isSeated ? level + getLanguage(1003312 /* 层 */) : getLanguage(1003332 /* 暂无 */);
    this.myname.runs = withValue(`${getLanguage(1003306 /* 我的席位 */)}: `, seat, LIT);
    this.cost.visible = isSeated;
    // Removing the cells only detaches them. They are built anew at each redraw, so the old ones
    // must be destroyed or they would pile up.
    for (const old of this.cost.removeChildren()) old.destroy({ children: true });
    const pay = isSeated ? getRewards(TowerLordDefinition.instance.getVo(level).reward) : [];
    // There is room for two items: they start at 214 and 318, and a third at 422 would run into
    // `timeLb` at 424.
    for (const [k, item] of pay.slice(0, 2).entries()) {
      const cost = this.cost.addChild(new SmallGoodRender2());
      cost.data = item;
      cost.x = k * 104;
    }
  }

  private showNote(): void {
    this.note.visible = HongDianData.instance.getState(RedDots.towerSeatLost);
  }

  /** Scrolls to the player's own part of the list, once at each visit. */
  private scroll(): void {
    const tower = TowerData.instance;
    if (!tower.towerBol) return;
    tower.towerBol = false;
    const { length } = tower.towerLordList;
    if (length <= SEATS_IN_VIEW) return;
    // The highest seat comes first, so this puts the bottom of the view above the `getNum()` seats
    // that stay below it. With 20 seats, 6 below and a view of 500, it is 130 * 14 - 500 = 1320.
    // The limits matter at both ends: on floor 0 without a seat `getNum` is -1, which would scroll
    // past the end of the list.
    const end = SEAT_HEIGHT * (length - tower.getNum()) - this.bar.height;
    tween(this.bar).to({ scrollV: Math.min(Math.max(0, end), SEAT_HEIGHT * length - this.bar.height) }, 20);
  }

  private showSeats(): void {
    for (const seat of this.seats) seat.show();
    this.showFirst();
    this.showOwn();
  }

  /** Shows how long the player must wait until the next fight. */
  private showRest(): void {
    const { fightCd, restsUntil } = TowerData.instance;
    this.restBox.visible = fightCd > 0;
    // Hides the box when the pause runs out by itself. `cdChange` covers the pause that the player
    // pays to end.
    const done = () => {
      this.restBox.visible = false;
    };
    countDown(this.restsFor, restsUntil, { text: (left) => TimeUtil.format(left, true), done });
  }

  private endRest(): void {
    // A function, so the price can follow the time that is left. Started minutes count in full: 61
    // seconds cost two minutes. Once no time is left the result is undefined instead of 0.
    const price = () => Math.ceil(TowerData.instance.fightCd / 60) * tuned(Tuning.towerRestMinute) || undefined;
    const pay = () => MvcEventDispatcher.dispatch(UI_ID_TONGQUETAI, new TowerBaZHCdEvent());
    GoldAlertPanel.instance.show(price, pay, getLanguage(1003326 /* 立即结束休整 */));
  }

  private tapped(tap: Touch): void {
    const seat = closest(tap.target, TowerBaZHRender);
    // The tap can land in the list but outside of a seat, for example in a gap.
    if (!seat) return;
    if (tap.target === seat.btn) this.take(seat);
    else if (tap.target === seat.pic && seat.nameLb.visible) {
      // The row of the player's own seat can have `pid` 0, because `move` clears it. The player's
      // own id stands in then.
      tellFeatures('showPlayer', Number(seat.data.pid || RoleData.instance.pid));
    } else showTappedItem(tap);
  }

  private take(seat: TowerBaZHRender): void {
    const tower = TowerData.instance;
    const { need_level, pid } = seat.data;
    // Comes before the choice below, so the pause blocks free seats as well as fights.
    if (tower.fightCd > 0) {
      ErrorCode.addCode(Codes.resting);
      return;
    }
    // Before the tower's first answer the player counts as being on floor 0.
    if ((tower.myTower?.level ?? 0) < need_level) return;
    // Must be set before the request goes out, because `move` reads it when the server has agreed.
    tower.bazhuNum = need_level;
    // An occupied seat is fought for, so the opponent and the kind of war have to be in place
    // before the scene opens. A free seat needs only a request, with 0 for the missing opponent.
    if (seat.isOccupied) {
      tower.rolePid = pid;
      assign(WarData.instance, { warType: Wars.towerSeat, warMode: need_level });
      SceneManager.instance.showScene(SCENE_ID_WAR);
    } else MvcEventDispatcher.dispatch(UI_ID_TONGQUETAI, new TowerBaZHStartEvent({ pid: 0, lv: need_level }));
  }
}
