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

/** Blueprints that another one takes. */
export const forAnother = (): number => tuned(Tuning.blueprintsForAnother);

/** The forge. Counters go up when the server has done something. */
export class LianLuData extends Data.with({
  /** Changes when something was melted, or other stages are marked. */
  fenJieupdate: 0,
  /** Changes when something is as new. */
  chshupdate: 0,
  /** A hero has become jades. */
  herochangeupdate: 0,
  /** Changes when something was forged, exchanged, handed on or raised. */
  dzaoupdate: 0,
  /** What the second of the chosen pieces would inherit: its levels of enhancing and refining. */
  lvAll: [] as number[],
}) {
  static get instance(): LianLuData {
    return single(LianLuData);
  }

  /** Stages whose blueprints the furnace offers to melt by itself. */
  numAll: number[] = [];
  /** Two pieces, of which the second shall inherit; or up to three that shall become one. */
  xuanAll: Piece[] = [];

  // Red dots: something to melt, to forge, to exchange.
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

/** The best and latest first. */
export const blueprints = (): HeldItem[] =>
  BagData.instance.getitem(BLUEPRINT_ITEMS).sort(
    by(
      ({ quality }) => -quality,
      ({ e_stage }) => -e_stage,
      ({ e_type }) => e_type,
    ),
  );
