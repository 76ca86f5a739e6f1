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
const KEEL = { x: 110, y: 176 };
/** Scales of boats. The player's own is larger. */
const BOAT_SCALE = 0.82;
const OWN_SCALE = 1.1;
/** Place of the fire. The clip draws it above this point. */
const FIRE = { x: 116, y: 330 };
/** Pixels that a boat travels, from the harbour to the place where the river leaves the screen. */
const WAY_LENGTH = 452;

/** Places of the names, by the boat's grade. The boats differ in height. */
const names = [86, 48, 36, 34];
/** Place of the swords or the drop at the left end of the plate. */
const ICON_X = -9;
/** Pixels above a boat's name in which taps still hit the boat. */
const AIR = 28;

const OWN_COLOR = 0x72df37;
const OTHERS_COLOR = 0xffc74a;

const BoatRenderSkin = skin(
  'BoatRenderSkin',
  { width: 188, height: 190, touchChildren: false },
  image('light', { source: 'kit_json.rays', x: 10, y: 34, width: 200, height: 200, alpha: 0.6, touchEnabled: false }),
  group('stand', { width: 188, height: 190 }),
  well('plate', { x: 30, y: 40, width: 158, height: 30 }),
  richLabel('nameLb', { look: 'count', size: 18, x: 54, y: 45, width: 126, align: 'center', fit: true }),
  image('state', { x: 4, width: 48, height: 48 }),
  label('timeLb', { look: 'warning', size: 20, x: 60, y: 12, width: 100, align: 'center' }),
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
    const clip = UIUtil.showMc(this.stand, `biaoche${grade}`, { ...KEEL, name: 'boat' });
    clip?.scale.set(isOwn ? OWN_SCALE : BOAT_SCALE);
    this.light.visible = isOwn;
    this.nameLb.runs = isOwn
      ? [{ text: getLanguage(1002225 /* 我的船 */), color: OWN_COLOR }]
      : [
          { text: `${boat.rolename} `, color: OTHERS_COLOR },
          { text: getLanguage(1002251 /* {0}级 */, letterOf(boat.level_escort)), color: gradeColor(boat.type) },
        ];
    this.plate.y = names[grade - 1] - (isOwn ? 26 : 0);
    this.nameLb.y = this.plate.y + 5;
    this.showState(isOwn, grade < GRADES);
    this.place();
  }

  /** Taps high above the boat reach what lies behind it. */
  override containsPoint(point: PointData): boolean {
    return super.containsPoint(point) && point.y > this.plate.y - AIR;
  }

  private showState(isOwn: boolean, canBurn: boolean): void {
    const { state, fireSec } = this.vo;
    const burns = state === Boats.burns && timeLeft(fireSec) > 0;
    UIUtil.showMcFlash(this.stand, burns ? 'boat_fire_mc' : '', { ...FIRE, name: 'fire' });
    const icon = burns ? isOwn && '209_4' : !isOwn && '209_10';
    this.state.source = canBurn && icon ? `209_json.${icon}` : undefined;
    this.state.y = this.plate.y + ICON_X;
    this.timeLb.y = this.plate.y - 28;
    stopCountdown(this.timeLb);
    this.timeLb.visible = burns && canBurn;
    if (this.timeLb.visible) countDown(this.timeLb, fireSec, { done: () => this.burnedOut() });
  }

  private burnedOut(): void {
    this.vo.state = Boats.sails;
    this.show(this.vo);
  }

  place(): void {
    const { arrivedSec, navigate } = this.vo;
    const left = timeLeft(arrivedSec) / SECOND / (navigate || 1);
    this.x = WAY_LENGTH * (1 - Math.min(1, left));
  }
}
