import { type Skin, skinned, View } from '../../engine/skin';

/**
 * Base of the cells in lists. A cell may get another record at any time, so `refresh` has to set or hide every mark.
 * Without a record, the cell is hidden.
 */
export abstract class ListRenderer<T = any> extends View {
  /**
   * Whether the cell is a place that stays visible without a record. `refresh` then has to draw the empty place, too.
   */
  protected isPlace = false;
  private record!: T;
  private isSelected = false;
  private hidItself = false;

  get data(): T {
    return this.record;
  }
  set data(data: T | undefined) {
    this.record = data as T;
    const isEmpty = !this.isPlace && (data === undefined || data === null);
    // If other code has hidden the cell, only that code may show it again.
    if (isEmpty ? this.visible : this.hidItself) {
      this.visible = !isEmpty;
      this.hidItself = isEmpty;
    }
    if (!isEmpty) this.refresh();
  }

  get selected(): boolean {
    return this.isSelected;
  }
  set selected(selected: boolean) {
    this.isSelected = selected;
  }

  /** Shows the present record. */
  protected abstract refresh(): void;
}

/**
 * Returns the base class of cells with this skin. It is for classes whose subclasses choose the kind of record: `class
 * ClaimRow<T> extends cellWith(ClaimRowSkin)<T>`.
 */
export const cellWith = <P>(cellSkin: Skin<P>) =>
  skinned(ListRenderer<any>, cellSkin) as unknown as abstract new <T>() => ListRenderer<T> & P;
