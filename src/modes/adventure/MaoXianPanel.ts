import { Attempts } from '../../config/attempts';
import { tuned } from '../../config/loading/ConfigDefinition';
import { Periods } from '../../config/periods';
import { Tuning } from '../../config/tuning';
import { EffectUtil } from '../../core/anim/EffectUtil';
import { Common } from '../../core/Common';
import { UI_ID_MAOXIAN } from '../../core/constants';
import { type MvcEvent, MvcEventDispatcher } from '../../core/mvc/events';
import { HongDianData } from '../../core/redDots/HongDianData';
import { Codes } from '../../core/text/codes';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { countDown, stopCountdown, timeLeft } from '../../core/time/countdown';
import { TimeUtil } from '../../core/time/TimeUtil';
import { linkButton, signButton } from '../../core/ui/SignButton';
import { helpButton, inMiddle, lacquer, paper, plusButton, redDot, SCREEN, TABS } from '../../core/ui/style';
import { UIPanel } from '../../core/ui/UIComponent';
import { UIUtil } from '../../core/util/UIUtil';
import { closest, TAP, type Touch } from '../../engine/component';
import { indices } from '../../engine/count';
import { button, group, image, label } from '../../engine/kit';
import { each, part, skin, skinned } from '../../engine/skin';
import { stopTweens, tween } from '../../engine/tween';
import { ShenChongData } from '../../growth/pets/ShenChongData';
import { visitPets } from '../../growth/pets/visitPets';
import { BagUseData } from '../../player/bag/BagData';
import { RoleData } from '../../player/RoleData';
import { EmailData } from '../../social/email/EmailData';
import { ShenChongBagPanel } from '../../widgets/bags/ShenChongBagPanel';
import { ShenChongPanel3 } from '../../widgets/bags/ShenChongPanel3';
import { strip } from '../../widgets/blocks';
import { Alert } from '../../widgets/dialogs/Alert';
import { MaoXianBuyPanel } from '../../widgets/dialogs/MaoXianBuyPanel';
import { RulePanel } from '../../widgets/dialogs/RulePanel';
import { HdAddTimeRender } from '../../widgets/HdAddTimeRender';
import { getMovieClipStr } from '../../widgets/heroes/heroCells';
import { MaoXianBZHPanel } from './MaoXianBZHPanel';
import { type GridCell, MaoXianData, WALK } from './MaoXianData';
import { MaoXianBackEvent, MaoXianChuFEvent, MaoXianEvent, MaoXianTanSEvent } from './MaoXianEvents';
import { MaoXianGJPanel } from './MaoXianGJPanel';
import { MaoXianRender } from './MaoXianRender';
import { boardCell, FEET, MaoXianRender1, MIDDLE, PLANT_COUNT } from './MaoXianRender1';
import { CELLS, COLUMNS, DONE, fightKinds, Kinds, OPEN, SEEN } from './rules';

const Says = { tooFar: 100182 /* 这里还走不到 */ } as const;
const MOST_SHOWN = 999;

/** Place of the first tile, and the distances to the next tile and the next row. The tiles overlap. */
const TILES = { x: 60, y: 178, wide: 100, high: 94 };
const MOST_SCALE = 1.2;
/** Cells are counted from the lower right corner. The guard's cell is the last one and is drawn first. */
const placeOf = (cell: number) => {
  const k = CELLS - 1 - cell;
  return { x: TILES.x + TILES.wide * (k % COLUMNS), y: TILES.y + TILES.high * Math.floor(k / COLUMNS) };
};
/** Number of the plant on a tile far from free cells. Neighbours never have the same plant. */
const growsAt = (k: number) => (3 * (k % COLUMNS) + 2 * Math.floor(k / COLUMNS)) % PLANT_COUNT;
const feetOn = (cell: number) => ({ x: placeOf(cell).x + FEET.x, y: placeOf(cell).y + FEET.y });

/** Milliseconds in which the player can't tap another cell after an empty one. */
const EMPTY_PAUSE = 800;
/** Milliseconds in which the player can't tap another cell after one with content. */
const FIND_PAUSE = 2100;
/** Milliseconds that the figure needs for each pixel. */
const MS_PER_PIXEL = 2;
/** Milliseconds in which the text about the energy rises. */
const RISING_TIME = 450;
/** Milliseconds for which players can look at a cell's content before it opens. */
const READING_TIME = 1000;
/** Scale of the player's figure. Its first two pictures are smaller than those of heroes. */
const lead = (pictureId: number) => (pictureId <= 1 ? 0.62 : 0.7);

const MaoXianPanelSkin = skin(
  'MaoXianPanelSkin',
  { ...SCREEN, touchThrough: true },
  image('bg', { source: '244_bg_jpg', centerX: 0, centerY: 0, touchEnabled: false }),
  lacquer(
    { y: 98, height: 66 },
    label('floor', { look: 'heading', x: 18, y: 18, width: 92, fit: true }),
    image({ source: 'energy_png', x: 112, y: 14, width: 40, height: 40, touchEnabled: false }),
    label('energy', { look: 'value', size: 20, x: 154, y: 22, width: 146, fit: true }),
    label('time', { look: 'gain', size: 18, x: 300, y: 23, width: 96, fit: true }),
    plusButton('btn', { x: 402, y: 9, width: 50, height: 50 }),
    linkButton('handbookLink', { x: 458, y: 14, width: 94, textId: 1005604 /* 灵宠图鉴 */ }),
    helpButton('ruleBtn', { x: 558, y: 11, width: 46, height: 46 }),
  ),
  inMiddle(
    1136,
    each('cell', CELLS, (k) => boardCell({ ...placeOf(CELLS - 1 - k), grows: growsAt(k) })),
    group('role', { width: 10, height: 10, touchEnabled: false, touchChildren: false }),
    label('says', { look: 'gain', width: 140, align: 'center', visible: false, touchEnabled: false }),
  ),
  part(HdAddTimeRender)('renrder', { x: 562, y: 154, scaleX: 0.74, scaleY: 0.74, visible: false }),
  paper(
    { bottom: TABS, height: 90 },
    label('lb1', { look: 'noteOnPaper', x: 18, y: 32, width: 84, fit: true, textId: 1005620 /* 本层灵宠 */ }),
    strip('bar0', 'petsHere', {
      x: 106,
      y: 10,
      width: 292,
      height: 74,
      gap: 10,
      itemRenderer: () => MaoXianRender,
    }),
    signButton(
      'bag',
      {
        up: '244_json.bag',
        textId: 1005653 /* 宠袋 */,
        look: 'noteOnPaper',
        x: 402,
        y: 5,
        height: 80,
        scaleX: 0.88,
        scaleY: 0.88,
      },
      redDot(),
    ),
    button('backBtn', { kind: 'second', x: 482, y: 14, width: 120, height: 60, textId: 1005651 /* 上一层 */ }),
  ),
);

const ask = (event: MvcEvent): void => MvcEventDispatcher.dispatch(UI_ID_MAOXIAN, event);

/** A board covered with leaves. The player walks from cell to cell and finds what lies there. */
export class MaoXianPanel extends skinned(UIPanel, MaoXianPanelSkin) {
  /** Whether the figure walks, or waits while the player looks at a cell's content. */
  private isBusy = false;
  private floorShown = 0;

  private cellAt(id: number): MaoXianRender1 {
    return this[`cell${CELLS - 1 - id}`];
  }

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.petsHere.scale.set(0.75);
    const adventure = MaoXianData.instance;
    this.watch(adventure, ['update'], this.begin);
    this.watch(adventure, ['numchangeupdate'], () => {
      if (adventure.maoVo?.id !== this.floorShown) this.endWalk();
      this.showEnergy();
    });
    this.watch(adventure, ['tanSupdate'], () => this.walk(adventure.anNiu, adventure.anNiu1));
    this.watch(adventure, ['changeupdate'], this.draw);
    this.watch(BagUseData.instance, ['update'], this.showBag);
    this.watch(HongDianData.instance, ['update'], this.showBonus);
    this.watch(EmailData.instance, ['update'], () => ask(new MaoXianEvent({ opens: true })));
    this.listen();
  }

  private listen(): void {
    this.btn.on(TAP, () =>
      MaoXianBuyPanel.instance.show(Attempts.energy, 1005602 /* 补充体力 */, 1005613 /* 获得{0}点体力 */),
    );
    this.bag.on(TAP, () => {
      ShenChongData.instance.anNiu = 0;
      ShenChongBagPanel.instance.show();
    });
    this.backBtn.on(TAP, () => this.goBack());
    this.handbookLink.on(TAP, () => visitPets());
    this.ruleBtn.on(TAP, () => RulePanel.instance.show(1005640 /* 一 穿过草丛要花… */, 8));
    this.petsHere.on(TAP, ({ target }: Touch) => {
      const pet = closest(target, MaoXianRender)?.data[1];
      if (pet) ShenChongPanel3.instance.show(pet);
    });
    this.grpMid.on(TAP, ({ target }: Touch) => {
      const cell = closest(target, MaoXianRender1);
      const id = indices(CELLS).find((k) => this.cellAt(k) === cell);
      if (id !== undefined) this.touch(id);
    });
  }

  /** The board grows with the screen, up to the screen's width. A wide one is lower, below the sign of the bonus. */
  override onResizePanel(): void {
    super.onResizePanel();
    const scale = Math.min(MOST_SCALE, 1 + (Common.instance.stageHeight - SCREEN.height) / 1000);
    this.grpMid.scale.set(scale);
    this.grpMid.pin({ left: undefined, right: undefined, centerX: 0, centerY: Math.max(0, scale - 1) * 150 });
  }

  override show(): void {
    super.show();
    this.isBusy = false;
    this.says.visible = false;
    if (MaoXianData.instance.maoVo) this.begin();
    ask(new MaoXianEvent({ opens: true }));
  }

  /** Draws the whole board anew, unless the figure walks. */
  private begin(): void {
    if (this.isBusy) return;
    const { maoVo, anNiu1 } = MaoXianData.instance;
    if (!maoVo) return;
    this.floorShown = maoVo.id;
    this.floor.text = getLanguage(1005628 /* 第{0}层 */, maoVo.id);
    this.backBtn.enabled = maoVo.id > 1;
    stopTweens(this.role);
    const feet = feetOn(anNiu1);
    this.role.position.set(feet.x, feet.y);
    this.act('daiji');
    if (MaoXianData.instance.getchushNum() <= 1) EffectUtil.showEft('roleguangquan', 0, 0, { parent: this.role });
    this.draw();
    this.showEnergy();
    this.showBag();
    this.showBonus();
  }

  private draw(): void {
    const adventure = MaoXianData.instance;
    const { mapInfo, reachable, chest } = adventure;
    for (let id = 0; id < CELLS; id++) {
      const state = adventure.stateOf(id);
      // A chest stays in sight until it opens.
      const isOpening = state === DONE && chest?.id === id;
      this.cellAt(id).show(mapInfo[id], isOpening ? OPEN : state, reachable.has(id));
    }
    this.petsHere.dataProvider = adventure.getshenchong();
  }

  /** Lets the figure stand (`daiji`) or run (`paobu`). */
  private act(animation: 'daiji' | 'paobu'): void {
    const pictureId = Number(RoleData.instance.pictureId);
    const figure = UIUtil.showMc(this.role, getMovieClipStr(pictureId), { name: 'figure', scale: lead(pictureId) });
    figure?.gotoAndPlay(animation, 0, 0);
  }

  private showEnergy(): void {
    const { tilinum, most, nextAt } = MaoXianData.instance;
    // “体力”
    this.energy.text = `${getLanguage(1005630)} ${tilinum > MOST_SHOWN ? `${MOST_SHOWN}+` : Math.max(0, tilinum)}/${most}`;
    stopCountdown(this.time);
    this.time.visible = tilinum < most && timeLeft(nextAt) > 0;
    if (this.time.visible) countDown(this.time, nextAt, { text: (left) => `(${TimeUtil.format(left)})` });
  }
  private showBag(): void {
    this.note.visible = ShenChongData.instance.setNote2();
  }
  private showBonus(): void {
    this.renrder.show(Periods.adventure);
  }

  private goBack(): void {
    Alert.instance.show(getLanguage(1005650 /* 花费{0}点体力… */, tuned(Tuning.adventureWayBack)), () => {
      if (MaoXianData.instance.tilinum >= tuned(Tuning.adventureWayBack)) {
        ask(new MaoXianBackEvent());
      } else ErrorCode.addCode(Codes.noStamina);
    });
  }

  /** Ends the walk, because the figure is on another floor now. */
  private endWalk(): void {
    for (const step of ['busy', 'walk']) this.callOff(step);
    stopTweens(this.role);
    this.isBusy = this.says.visible = false;
  }

  /** Called when the player taps a cell. */
  private touch(id: number): void {
    const adventure = MaoXianData.instance;
    const cell = adventure.mapInfo[id];
    const state = adventure.stateOf(id);
    if (state <= SEEN && !this.cellAt(id).isNear) ErrorCode.addCode(Says.tooFar);
    else if (this.isBusy) return;
    else if (state <= SEEN) this.explore(id);
    else if (state === OPEN && cell) this.deal(cell);
  }

  private explore(gridId: number): void {
    if (MaoXianData.instance.tilinum < WALK) {
      ErrorCode.addCode(Codes.noStamina);
      return;
    }
    this.keepBusy(gridId);
    ask(new MaoXianTanSEvent({ gridId }));
  }

  private keepBusy(gridId: number): void {
    this.isBusy = true;
    const hasMore = (MaoXianData.instance.mapInfo[gridId]?.eventType ?? 0) > Kinds.start;
    const done = () => {
      this.isBusy = false;
    };
    this.after(hasMore ? FIND_PAUSE : EMPTY_PAUSE, done, 'busy');
  }

  /** Called when the server allows the walk. The figure ends on the cell `place`, and the cell `id` opens. */
  private walk(id: number, place: number): void {
    // The answer may have come late. Until the figure arrives, the cell still looks as if the player could go there.
    this.keepBusy(id);
    const { x, y } = feetOn(place);
    const ms = MS_PER_PIXEL * Math.hypot(x - this.role.x, y - this.role.y);
    this.role.scale.set(x < this.role.x ? -1 : 1, 1);
    stopTweens(this.role);
    this.act('paobu');
    tween(this.role)
      .to({ x, y }, ms)
      .call(() => this.act('daiji'));
    this.after(ms, () => this.tellCost(id), 'walk');
  }

  /** Shows above the cell how much energy the step has cost, or how much a trap has brought. */
  private tellCost(id: number): void {
    const isTrap = MaoXianData.instance.mapInfo[id]?.eventType === Kinds.trap;
    const { x, y } = feetOn(id);
    this.says.text = getLanguage(
      1005638 /* 体力 {0} */,
      isTrap ? `+ ${tuned(Tuning.adventureTrap) - tuned(Tuning.adventureStep)}` : `- ${tuned(Tuning.adventureStep)}`,
    );
    this.says.look = isTrap ? 'gain' : 'warning';
    this.says.visible = true;
    this.says.position.set(x - 70, y - 96);
    stopTweens(this.says);
    tween(this.says).to({ y: y - 140 }, RISING_TIME);
    this.after(RISING_TIME, () => this.uncover(id), 'walk');
  }

  private uncover(id: number): void {
    this.says.visible = false;
    const adventure = MaoXianData.instance;
    const cell = adventure.mapInfo[id];
    adventure.uncover(id);
    this.burst('cpxs', id);
    this.draw();
    if (!cell) return;
    if (cell.eventType === Kinds.trap) this.burst('shanghaizhuanghua', id);
    if (cell.eventType === Kinds.probe) this.probe(id);
    else this.after(READING_TIME, () => this.deal(cell), 'walk');
  }

  private burst(effect: string, id: number): void {
    const { x, y } = placeOf(id);
    EffectUtil.showEft(effect, x + MIDDLE.x, y + MIDDLE.y, { parent: this.grpMid });
  }

  /** Shows the content of all cells around this one. */
  private probe(id: number): void {
    const adventure = MaoXianData.instance;
    const { x, y } = placeOf(id);
    void UIUtil.showMcOnce(this.grpMid, 'tanceyi', x + MIDDLE.x, y + MIDDLE.y);
    this.after(
      READING_TIME,
      () => {
        for (const cell of adventure.getZhouwuId1(id)) {
          this.burst('wpcx', cell);
          adventure.getchange(cell, SEEN);
        }
        this.draw();
      },
      'walk',
    );
  }

  /** Handles the content of a cell. A chest opens at once. Everything else opens a popup. */
  private deal(cell: GridCell): void {
    const { id, eventType } = cell;
    if (eventType === Kinds.box) {
      MaoXianData.instance.showChest();
      this.draw();
    } else if (eventType === Kinds.pet) MaoXianBZHPanel.instance.show(cell);
    else if (fightKinds.includes(eventType)) MaoXianGJPanel.instance.show(cell);
    else if (eventType === Kinds.goldBox) {
      // The player may have left the floor before this question appears.
      const isHere = () => MaoXianData.instance.mapInfo[id] === cell;
      const question = () =>
        isHere() ? getLanguage(1005600 /* 花费{0}元宝，… */, tuned(Tuning.goldenChest)) : undefined;
      Alert.instance.show(question, () => {
        if (RoleData.instance.gold >= tuned(Tuning.goldenChest)) ask(new MaoXianChuFEvent({ gridId: id }));
        else ErrorCode.addCode(Codes.needsGold);
      });
    }
  }
}
