import { HdAddData } from '../../activity/periods/HdAddData';
import { fromFeatures, isOpen, mayEnter } from '../../core/feature';
import type { Building, BuildingId } from '../../core/ui/places';
import { redDot } from '../../core/ui/style';
import { UIUtil } from '../../core/util/UIUtil';
import { assign } from '../../engine/assign';
import { button } from '../../engine/kit';
import { part, skin, skinned, View } from '../../engine/skin';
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
);

/** The name of a building. These boards lie above everything else in the city. */
class CityBoard extends skinned(View, CityBoardSkin) {}

const CityBuildingSkin = skin('CityBuildingSkin', { touchThrough: true }, button('btn', { kind: 'plain' }));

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

  /** Shows what has changed in the building. */
  refresh(): void {
    const { entry, id, btn, board } = this;
    const { gate, bonus = [] } = buildings[id];
    const canEnter = !!entry && isOpen(gate);
    const state = entry && !canEnter ? 'Off' : '';
    btn.touchEnabled = !!entry;
    btn.up = `home_json.${id}${state}`;
    board.visible = !!entry;
    board.btn.up = `home_json.${id}Name${state}`;
    board.note.visible = canEnter && !!entry.note?.();
    const hasBonus = canEnter && bonus.some((kind) => HdAddData.instance.getState(kind));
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
