import { ItemRender } from '../../widgets/goods/itemCells';

/** A thing that was won, without its name. */
export class Gift extends ItemRender {
  protected override refresh(): void {
    super.refresh();
    this.nameLb.visible = false;
  }
}
