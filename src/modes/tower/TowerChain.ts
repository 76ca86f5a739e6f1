import { UI_ID_TONGQUETAI } from '../../core/constants';
import { single } from '../../engine/single';
import { FightChain } from '../../widgets/modes/FightChain';
import { TowerData } from './TowerData';

/** Kind of the fights for floors. */
export const FLOOR = 9;

/** Floors that are climbed one after the other. */
export class TowerChain extends FightChain {
  static get instance(): TowerChain {
    return single(TowerChain);
  }

  protected key = 'TowerPanelState';
  protected window = UI_ID_TONGQUETAI;
  protected warType = FLOOR;
  protected next = () => TowerData.instance.nextFloor;
  protected show = () => TowerData.instance.update++;

  override begin(floor: number): void {
    TowerData.instance.startNum = floor;
    super.begin(floor);
  }
}
