import { entriesOf } from '../../config/formats/entries';
import { Functions } from '../../config/functions';
import { tuned } from '../../config/loading/ConfigDefinition';
import { Tuning } from '../../config/tuning';
import { isOpen } from '../../core/feature';
import { Data } from '../../core/mvc/data';
import { single } from '../../engine/single';
import { BagData, type HeldItem } from '../../player/bag/BagData';
import type { Piece } from '../../player/equip/EquipData';
import { MOST_IN_FIRE } from './rules';
import { BLUEPRINT_ITEMS, BLUEPRINTS, by, EQUIPMENT, HEROES, idleOf } from './ThingsData';

/** The number of blueprints that are exchanged for another one. */
export const forAnother = (): number => tuned(Tuning.blueprintsForAnother);

/** The forge. The counters go up after these events: */
export class LianLuData extends Data.with({
  /** Something was melted, or the player has marked other stages. */
  fenJieupdate: 0,
  /** A thing was renewed. */
  chshupdate: 0,
  /** A hero has become jades. */
  herochangeupdate: 0,
  /** Something was forged, exchanged, inherited or upgraded. */
  dzaoupdate: 0,
  /** The levels of enhancing and refining that the second of the chosen pieces would have. */
  lvAll: [] as number[],
}) {
  static get instance(): LianLuData {
    return single(LianLuData);
  }

  /** Stages of blueprints that the furnace offers to melt by itself. */
  numAll: number[] = [];
  /** Two pieces, of which the second inherits from the first, or up to three pieces that become one. */
  xuanAll: Piece[] = [];

  // Red dots for things to melt, to forge and to exchange.
  setNote(): boolean {
    const idle = (kind: number) => idleOf(kind, this.numAll).length;
    return (
      isOpen(Functions.furnace) &&
      (idle(HEROES) >= MOST_IN_FIRE || idle(EQUIPMENT) >= MOST_IN_FIRE || idle(BLUEPRINTS) > 0)
    );
  }
  setNote4(): boolean {
    return blueprints().some(({ e_cost }) => {
      const costs = e_cost.split(';', 2);
      return costs.length > 1 && costs.every((cost) => BagData.instance.covers(cost));
    });
  }
  setNote5(): boolean {
    return blueprints().some(
      ({ num, e_exchange }) =>
        num >= forAnother() && entriesOf(e_exchange).length > 0 && BagData.instance.covers(e_exchange),
    );
  }
}

/** The player's blueprints, those of the best grade and the highest stage first. */
export const blueprints = (): HeldItem[] =>
  BagData.instance.getitem(BLUEPRINT_ITEMS).sort(
    by(
      ({ quality }) => -quality,
      ({ e_stage }) => -e_stage,
      ({ e_type }) => e_type,
      ({ itemId }) => itemId,
    ),
  );
