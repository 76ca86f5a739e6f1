import { assign } from '../../engine/assign';
import { ItemRender } from '../../widgets/goods/itemCells';

/** A thing that was won. Its name lies close to the picture, so that two rows fit on the paper. */
export class Gift extends ItemRender {
  protected override childrenCreated(): void {
    super.childrenCreated();
    this.height = 127;
    assign(this.nameLb, { x: -1, y: 89, width: 92, size: 18 });
  }
}
