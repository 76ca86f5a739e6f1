import { BagData } from '../../player/bag/BagData';
import { HeroSale } from './HeroSale';
import { JieRiHdData } from './JieRiHdData';

/** The goods that a feast's lanterns buy, and how soon the player has enough lanterns. */
export class FeastSale extends HeroSale {
  protected override childrenCreated(): void {
    super.childrenCreated();
    this.watch(JieRiHdData.instance, ['taskUpdate'], this.update);
    this.watch(BagData.instance, ['update'], this.update);
  }
}
