/*
 * Shows the four beasts in their order and lets the player exchange two of them by tapping one
 * after the other. The order and the taps live in MainSkillData, not in the window. The second tap
 * sends ShengShFJEvent, whose reply swaps the order, empties the choice and raises `skillChange1`,
 * which redraws the window.
 */
import { UI_ID_MAIN_SKILL } from '../../core/constants';
import { isOpen } from '../../core/feature';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { getLanguage } from '../../core/text/LanguageManager';
import { Dialog } from '../../core/ui/Dialog';
import { popup } from '../../core/ui/popup';
import { card, namePlate, SCREEN } from '../../core/ui/style';
import { TAP } from '../../engine/component';
import { image, label } from '../../engine/kit';
import { single } from '../../engine/single';
import { each, part, skin, skinned, View } from '../../engine/skin';
import { skillPicture } from './beastArt';
import { MainSkillData } from './MainSkillData';
import { ShengShFJEvent } from './MainSkillEvents';
import { opensAt } from './opensAt';
import { BEASTS, beastGate, OWN } from './rules';
import { ShengShSkillDefinition } from './tables';

/**
 * Four cards of width 124 start at 32, 164, 296 and 428, which leaves gaps of 8.
 */
const TURN_DISTANCE = 132;

const TurnSkin = skin(
  'TurnSkin',
  { width: 124, height: 150, touchChildren: false },
  card({}),
  image('pic', { x: 17, y: 10, width: 90, height: 90 }),
  namePlate('nameLb', { x: 8, y: 110, width: 108 }),
  image('select', { source: 'kit_json.selected', x: 11, y: 4, width: 102, height: 102, touchEnabled: false }),
);

/** Colours of the name: for a beast that can strike, and for one that isn't open yet. */
const [AWAKE, ASLEEP] = ['#ffda34', '#ffffff'];

/** The skill of a beast in its place of the order. */
class Turn extends skinned(View, TurnSkin) {
  show(beast: number): void {
    const isAwake = isOpen(beastGate(beast));
    const ownSkill = ShengShSkillDefinition.instance.getVo1(beast, OWN);
    this.pic.source = ownSkill && skillPicture(ownSkill, isAwake);
    this.nameLb.text = isAwake ? ownSkill?.name : opensAt(beast);
    this.nameLb.color = isAwake ? AWAKE : ASLEEP;
    this.select.visible = MainSkillData.instance.skillId.includes(beast);
  }
}

const MainSkillHuanPanelSkin = skin(
  'MainSkillHuanPanelSkin',
  SCREEN,
  popup(
    'panel',
    { height: 334, textId: 1004022 /* 出手顺序 */, close: 'btn1' },
    label('note', { look: 'onPaper', left: 24, right: 24, y: 52, align: 'center', textId: 1004021 /* 点两只圣兽… */ }),
    each('turn', 4, (k) => part(Turn)({ x: 32 + k * TURN_DISTANCE, y: 92 })),
    label('lb', { look: 'noteOnPaper', left: 24, right: 24, y: 266, align: 'center', fit: true }),
  ),
);

/** The order of the beasts' buttons in fights. The player taps two beasts to exchange them. */
export class MainSkillHuanPanel extends skinned(Dialog, MainSkillHuanPanelSkin) {
  static get instance(): MainSkillHuanPanel {
    return single(MainSkillHuanPanel);
  }

  protected override lift = 60;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.display(MainSkillData.instance, ['skillChange1'], this.refresh);
    // The handler keeps the place, not the beast, so it stays right after an exchange.
    for (let k = 0; k < 4; k++) this[`turn${k}`].on(TAP, () => this.pick(k));
  }

  override show(): void {
    // A choice left from an earlier visit would otherwise count as the first tap.
    MainSkillData.instance.skillId.length = 0;
    super.show();
  }

  private refresh(): void {
    const { skillAllId: order } = MainSkillData.instance;
    // Beasts that the order lacks are added at its end, in the shared list itself. `pick` and the
    // reply to the exchange can then find them there: [3, 1] becomes [3, 1, 2, 4].
    order.push(...BEASTS.filter((beast) => !order.includes(beast)));
    order.forEach((beast, k) => {
      this[`turn${k}`].show(beast);
    });
    this.lb.text = getLanguage(1004023 /* 战斗中的按钮按这… */);
  }

  private pick(place: number): void {
    const { skillAllId: order, skillId: picks } = MainSkillData.instance;
    const beast = order[place];
    // Ignores beasts that aren't open, a second tap on the same beast, and further taps while two
    // are chosen. The choice stays full until the reply empties it or the window is shown anew.
    if (!isOpen(beastGate(beast)) || picks.length > 1 || picks.includes(beast)) return;
    picks.push(beast);
    this.refresh();
    if (picks.length < 2) return;
    // The first beast is sent with the place of the second, counted from 1. Tapping the first and
    // then the third card of [1, 2, 3, 4] sends [1, 3].
    const skillALL: [number, number] = [picks[0], place + 1];
    MvcEventDispatcher.dispatch(UI_ID_MAIN_SKILL, new ShengShFJEvent({ skillALL }));
  }
}
