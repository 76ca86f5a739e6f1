/*
 * Builds the bar at the lower edge and keeps its buttons in step with the windows, the scene and
 * the red dots. One table joins each window button with its gate and its window's id, and the
 * taps, the glow and the dots are all worked out from that table. Changes in the window layer move
 * the glow, while data bindings refresh the dots and the bonus mark. The two scene buttons share
 * the first place, and create decides which of them is seen.
 */
import { HdAddData } from '../../activity/periods/HdAddData';
import { Functions } from '../../config/functions';
import { Guides } from '../../config/guides';
import { Periods } from '../../config/periods';
import { Common } from '../../core/Common';
import {
  SCENE_ID_HOME,
  SCENE_ID_MAIN,
  UI_ID_BACKPACK,
  UI_ID_EQUIP,
  UI_ID_RECRUIT,
  UI_ID_ROLE,
  UI_ID_TARGET,
} from '../../core/constants';
import { fromFeatures, mayEnter, tellFeatures } from '../../core/feature';
import { BindUtil } from '../../core/mvc/data';
import { HongDianData } from '../../core/redDots/HongDianData';
import { SceneManager } from '../../core/ui/SceneManager';
import { BOTTOM_BAR } from '../../core/ui/style';
import { UIPanel } from '../../core/ui/UIComponent';
import { UIManager } from '../../core/ui/UIManager';
import { UIUtil } from '../../core/util/UIUtil';
import { TAP } from '../../engine/component';
import { image } from '../../engine/kit';
import { skin, skinned } from '../../engine/skin';
import { RoleData } from '../../player/RoleData';
import { visit } from '../../widgets/visit';
import { type BarButton, barButton } from './BarButton';

/** Height of the bar, with the part that stands out above it. */
const BAR_HEIGHT = BOTTOM_BAR + 20;
const BUTTON_DISTANCE = 100;
/**
 * Places count from 0 at the left. Place 3, for example, begins at x = 20 + 3 * 100 = 320.
 */
const at = (place: number) => ({ x: 20 + place * BUTTON_DISTANCE, bottom: 0 });

const BottomUiModuleSkin = skin(
  'BottomUiModuleSkin',
  { width: 640, height: BAR_HEIGHT, touchThrough: true },
  image({ source: 'kit_json.bottomBar', left: 0, right: 0, bottom: 0, height: BOTTOM_BAR + 4 }),
  barButton('fireBtn', { ...at(0), sign: 'home', textId: 1011850 /* 主城 */ }),
  barButton('mainBtn', { ...at(0), sign: 'main', textId: 1011851 /* 征程 */ }),
  barButton('roleBtn', { ...at(1), sign: 'role', textId: 1011852 /* 英雄 */ }),
  barButton('targetBtn', { ...at(2), sign: 'target', textId: 1011855 /* 历练 */ }),
  barButton('equipBtn', { ...at(3), sign: 'equip', textId: 1011854 /* 装备 */ }),
  barButton('bagBtn', { ...at(4), sign: 'bag', textId: 1011853 /* 背包 */ }),
  barButton('recruitBtn', { ...at(5), sign: 'recruit', textId: 1011856 /* 招募 */ }),
);

/** The bar below scenes and windows, with the ways to the places that every player needs all the time. */
export class BottomUiModule extends skinned(UIPanel, BottomUiModuleSkin) {
  /**
   * The order here is free, since showChosen matches buttons and heights by their index in this
   * same list. It has to be filled before bind, because showNotes walks through it.
   */
  private windows: [BarButton, gate: number, id: string][] = [];

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.windows = [
      [this.roleBtn, Functions.heroes, UI_ID_ROLE],
      [this.bagBtn, Functions.bag, UI_ID_BACKPACK],
      [this.equipBtn, Functions.enhancing, UI_ID_EQUIP],
      [this.targetBtn, Functions.targets, UI_ID_TARGET],
      [this.recruitBtn, Functions.recruitment, UI_ID_RECRUIT],
    ];
    for (const [button, gate, id] of this.windows) {
      button.on(TAP, () => {
        // The button for heroes also needs the first dungeon. Until then mayEnter isn't even
        // asked, so the tap has no effect at all.
        const isReady = button !== this.roleBtn || RoleData.instance.dungeonId >= 1;
        if (isReady && mayEnter(gate)) toggle(id);
      });
    }
    this.mainBtn.on(TAP, this.toMain, this);
    this.fireBtn.on(TAP, this.toHome, this);
    // Windows also open and close without this bar, for example by their own back button, so the
    // glow follows the layer and not the taps.
    for (const change of ['childAdded', 'childRemoved'] as const) {
      Common.instance.uiLayer.on(change, this.showChosen, this);
    }
    this.bind();
  }

  override onResizePanel(): void {
    this.y = Common.instance.stageHeight - BAR_HEIGHT;
  }

  /**
   * Places the bar for the present stage height and picks the scene button. The main screen shows
   * the way to the city, and every other scene shows the way to the main screen.
   */
  override create(): void {
    super.create();
    this.onResizePanel();
    this.fireBtn.visible = SceneManager.instance.nowSceneId === SCENE_ID_MAIN;
    this.mainBtn.visible = !this.fireBtn.visible;
    this.showChosen();
  }

  /** Lights the button of the window that lies on top. */
  private showChosen(): void {
    const { children } = Common.instance.uiLayer;
    // A window that isn't in the layer gets -1. With heights of -1, 4, -1, 2, -1 the second button
    // glows. If all are -1, so is the highest, and the check for >= 0 keeps every button dark.
    const heights = this.windows.map(([, , id]) => children.indexOf(UIManager.instance.windowOf(id)!));
    const highest = Math.max(...heights);
    for (const [k, [button]] of this.windows.entries()) {
      button.selected = highest >= 0 && heights[k] === highest;
    }
  }

  /**
   * Both scene buttons ask the same gate, and close the windows before the scene changes. This one
   * also reports a step to two guides.
   */
  private toMain(): void {
    if (!mayEnter(Functions.home)) return;
    UIManager.instance.hideAll();
    SceneManager.instance.showScene(SCENE_ID_MAIN);
    tellFeatures('guideStep', Guides.gauntlet, 6);
    tellFeatures('guideStep', Guides.mines, 5);
  }

  private toHome(): void {
    if (!mayEnter(Functions.home)) return;
    UIManager.instance.hideAll();
    // Fighting on its own ends before the player reaches the city.
    RoleData.instance.autoFight = false;
    SceneManager.instance.showScene(SCENE_ID_HOME);
  }

  private bind(): void {
    const role = RoleData.instance;
    const dots = HongDianData.instance;
    BindUtil.bindSetter(this.showNotes, dots, 'update', this);
    BindUtil.bindSetter(this.showNotes, role, 'noteChange', this, true);
    BindUtil.bindSetter(this.markBonus, dots, 'update', this, true);
  }

  /** Shows the red dots. Each window says whether it needs one. */
  private showNotes(): void {
    // If no feature offers the window, or it has no calls function, the result is undefined and
    // the dot is hidden.
    for (const [button, , id] of this.windows) button.note.visible = !!fromFeatures('windows', id)?.calls?.();
  }

  /** Marks recruitment during its bonus period. */
  private markBonus(): void {
    const clip = HdAddData.instance.getState1(Periods.recruitment) ? 'huodongAdd' : '';
    UIUtil.showMc(this.recruitBtn, clip, { name: 'bonus', animation: 'dianji', x: 18, y: 20, scale: 0.7 });
  }
}

/** Opens a window on its first tab in place of all others, or closes it. */
function toggle(id: string): void {
  // A second tap on the same button ends here, so it closes this window and leaves the others
  // alone.
  if (UIManager.instance.hasModule(id)) {
    UIManager.instance.hideUI(id);
    return;
  }
  UIManager.instance.hideAll();
  visit(`1,${id},0`);
}
