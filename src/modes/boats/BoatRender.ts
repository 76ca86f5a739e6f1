import type { PointData } from 'pixi.js';
import { GRADES } from '../../config/grades';
import { getLanguage } from '../../core/text/LanguageManager';
import { countDown, stopCountdown, timeLeft } from '../../core/time/countdown';
import { well } from '../../core/ui/style';
import { UIUtil } from '../../core/util/UIUtil';
import { group, image, label, richLabel } from '../../engine/kit';
import { skin, skinned, View } from '../../engine/skin';
import { SECOND } from '../../engine/units';
import { gradeColor, gradeOf } from '../../widgets/modes/grades';
import { BoatData, letterOf } from './BoatData';
import { Boats } from './rules';
import type { BoatVo } from './tables';

/** Place of the water line in the picture of a boat. */
const KEEL = { x: 74, y: 180 };
const BOAT_SCALE = 0.78;
/** Place of the fire. The clip draws it above this point. */
const FIRE = { x: 80, y: 330 };
/** Pixels that a boat travels. */
const WAY_LENGTH = 470;
/** Sides of the boats. Taps between them, and above the water line, hit the boat. */
const SIDES = { left: 14, right: 134, top: 88, bottom: 192 };

/**
 * The plate with the name lies beside the boat, between the next boat's water line and the roof of the boat in front.
 * So no other boat lies under it.
 */
const PLATE = { x: 0, y: 118, width: 170, height: 30 };
/** Width of the icon, of the fire's time and of the name on the plate. */
const [ICON, TIME, NAME] = [36, 56, 126];
const EDGE = 8;

const OWN_COLOR = 0x72df37;
const OTHERS_COLOR = 0xffc74a;

const BoatRenderSkin = skin(
  'BoatRenderSkin',
  { width: 188, height: 190, touchChildren: false },
  group('stand', { width: 188, height: 190 }),
  well(
    'plate',
    PLATE,
    image('state', { y: -3, width: ICON, height: ICON }),
    label('timeLb', { look: 'warning', size: 18, y: 5, width: TIME, align: 'center' }),
    richLabel('nameLb', { look: 'count', size: 18, y: 5, width: NAME, align: 'center', fit: true }),
  ),
);

/**
 * A boat on the river with its owner's name. Swords mean that the player can rob it. A drop means that the player can
 * put out its fire.
 */
export class BoatRender extends skinned(View, BoatRenderSkin) {
  vo!: BoatVo;
  /** Number of the boat's lane, counted from the far shore. */
  lane = 0;

  show(boat: BoatVo): void {
    this.vo = boat;
    const isOwn = BoatData.instance.isOwn(boat);
    const grade = gradeOf(boat.type);
    UIUtil.showMc(this.stand, `biaoche${grade}`, { ...KEEL, name: 'boat', scale: BOAT_SCALE });
    this.nameLb.runs = isOwn
      ? [{ text: getLanguage(1002225 /* 我的船 */), color: OWN_COLOR }]
      : [
          { text: `${boat.rolename} `, color: OTHERS_COLOR },
          { text: getLanguage(1002251 /* {0}级 */, letterOf(boat.level_escort)), color: gradeColor(boat.type) },
        ];
    this.showState(isOwn, grade < GRADES);
    this.place();
  }

  override containsPoint({ x, y }: PointData): boolean {
    const { plate } = this;
    const isOnPlate = x >= plate.x && x < plate.x + plate.width && y >= PLATE.y && y < PLATE.y + PLATE.height;
    return isOnPlate || (x >= SIDES.left && x < SIDES.right && y >= SIDES.top && y < SIDES.bottom);
  }

  private showState(isOwn: boolean, canBurn: boolean): void {
    const { state, fireSec } = this.vo;
    const burns = state === Boats.burns && timeLeft(fireSec) > 0;
    UIUtil.showMcFlash(this.stand, burns ? 'boat_fire_mc' : '', { ...FIRE, name: 'fire' });
    const icon = canBurn && (burns ? isOwn && '209_4' : !isOwn && '209_10');
    this.state.source = icon ? `209_json.${icon}` : undefined;
    stopCountdown(this.timeLb);
    this.timeLb.visible = burns && canBurn;
    this.timeLb.x = icon ? ICON : EDGE;
    this.nameLb.x = this.timeLb.x + (this.timeLb.visible ? TIME : 0);
    this.plate.width = this.nameLb.x + NAME + EDGE;
    if (this.timeLb.visible) countDown(this.timeLb, fireSec, { done: () => this.burnedOut() });
  }

  private burnedOut(): void {
    this.vo.state = Boats.sails;
    this.show(this.vo);
  }

  place(): void {
    const { arrivedSec, navigate } = this.vo;
    const left = timeLeft(arrivedSec) / SECOND / (navigate || 1);
    const sailed = 1 - Math.min(1, left);
    this.x = WAY_LENGTH * sailed;
    this.plate.x = sailed < 0.5 ? SIDES.right : SIDES.left - this.plate.width;
  }
}
