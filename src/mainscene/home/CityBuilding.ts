import { HdAddData } from '../../activity/hub/HdAddData';
import { FunVo } from '../../config/tables/FunDefinition';
import { fromFeatures, isOpen, mayEnter } from '../../core/feature';
import { getLanguage } from '../../core/text/LanguageManager';
import type { Building, BuildingId } from '../../core/ui/places';
import { redDot } from '../../core/ui/style';
import { UIUtil } from '../../core/util/UIUtil';
import { assign } from '../../engine/assign';
import { button, label } from '../../engine/kit';
import { part, skin, skinned, View } from '../../engine/skin';
import { RoleData } from '../../player/RoleData';
import { stagesLeft } from '../../widgets/stagesLeft';
import { follow } from '../../widgets/visit';
import { buildings, fightSigns } from './buildings';
import { cityPlaces } from './cityPlaces';

const BOARD = { width: 150, height: 38 };
/** Place of the bonus sign, to the left of the name. The red dot is at the other end. */
const BONUS = { left: 20, y: 8, scale: 0.7 };

const CityBoardSkin = skin(
  'CityBoardSkin',
  { ...BOARD, touchThrough: true },
  button('btn', { kind: 'plain', centerX: 0 }, redDot('note', { right: 0, top: -6 })),
  label('opens', { look: 'note', size: 18, y: 38, width: BOARD.width, align: 'center' }),
);

/**
 * The name of a building and, while it is closed, the stage that opens it. These boards lie above everything else in
 * the city.
 */
class CityBoard extends skinned(View, CityBoardSkin) {}

const CityBuildingSkin = skin('CityBuildingSkin', { touchThrough: true }, button('btn', { kind: 'plain' }));

/** Whether a bonus period runs for a function that is open to the player. A building can lead to several functions. */
function givesMore(kind: number): boolean {
  const period = HdAddData.instance.getState1(kind);
  return !!period && isOpen(Number(period.guide));
}

/** A house of the city. If no feature fills it, it is scenery. */
export class CityBuilding extends skinned(View, CityBuildingSkin) {
  readonly board = new CityBoard();
  private building!: BuildingId;

  get id(): BuildingId {
    return this.building;
  }
  set id(id: BuildingId) {
    this.building = id;
    const { x, foot, scale, half, high, low } = cityPlaces[id];
    assign(this, { width: 2 * half, height: high + low });
    this.scale.set(scale);
    this.position.set(x - half * scale, foot - high * scale);
    this.board.position.set(x - BOARD.width / 2, foot + 28 - BOARD.height / 2);
  }

  protected override childrenCreated(): void {
    this.btn.pin({ percentWidth: 100, percentHeight: 100 });
  }

  private get entry(): Building | undefined {
    return fromFeatures('buildings', this.id);
  }

  /** The stage that opens the building. Undefined if the building is open, or if no stage opens it. */
  get opensAt(): number | undefined {
    const { gate } = buildings[this.id];
    return (this.entry && !isOpen(gate) && FunVo.getFunValue(gate)) || undefined;
  }

  /** Shows what has changed in the building. `next` is the stage that opens the next building of the city. */
  refresh(next?: number): void {
    const { entry, id, btn, board, opensAt } = this;
    const { gate, bonus = [] } = buildings[id];
    const canEnter = !!entry && isOpen(gate);
    const state = entry && !canEnter ? 'Off' : '';
    btn.touchEnabled = !!entry;
    btn.up = `home_json.${id}${state}`;
    board.visible = !!entry;
    board.btn.up = `home_json.${id}Name${state}`;
    const { opens } = board;
    opens.look = opensAt === next ? 'gain' : 'note';
    if (!opensAt) opens.text = '';
    else if (opensAt !== next) opens.text = stagesLeft(opensAt);
    else opens.text = getLanguage(1017025 /* 再过{0}关开门 */, RoleData.instance.stagesTo(opensAt));
    board.note.visible = canEnter && !!entry.note?.();
    const hasBonus = canEnter && bonus.some((kind) => givesMore(kind) && entry.earns?.(kind) !== false);
    const { left, ...place } = BONUS;
    const x = (BOARD.width - board.btn.width) / 2 - left;
    UIUtil.showMc(board, hasBonus ? 'huodongAdd' : '', { ...place, x, name: 'bonus', animation: 'dianji' });
    const sign = fightSigns[id];
    if (sign) UIUtil.showMc(this, canEnter && entry.fights?.() ? sign.clip : '', { ...sign, name: 'fight' });
  }

  /** Opens the building, or tells why it is closed. */
  enter(): void {
    const { entry } = this;
    if (entry && mayEnter(buildings[this.id].gate)) follow(entry.way);
  }
}
export const cityBuilding = part<CityBuilding, { id: BuildingId }>(CityBuilding);
