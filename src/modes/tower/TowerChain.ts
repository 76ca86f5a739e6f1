/*
 * Tells the shared `FightChain` how the tower finds its next floor, which window and kind of war
 * it uses, and how to have the floors redrawn.
 */
import { Wars } from '../../config/wars';
import { UI_ID_TONGQUETAI } from '../../core/constants';
import { single } from '../../engine/single';
import { FightChain } from '../../widgets/modes/FightChain';
import { TowerData } from './TowerData';

/** A series of fights for one floor after another. Each starts by itself. */
export class TowerChain extends FightChain {
  static get instance(): TowerChain {
    return single(TowerChain);
  }

  protected key = 'TowerPanelState';
  protected window = UI_ID_TONGQUETAI;
  protected warType = Wars.tower;
  protected next = () => TowerData.instance.nextFloor;
  protected show = () => TowerData.instance.update++;

  /**
   * `climb` reads `startNum` to tell which floor was won, so it is set before the fight begins.
   */
  override begin(floor: number): void {
    TowerData.instance.startNum = floor;
    super.begin(floor);
  }
}
