import { type FieldsOf, type Skin, skinned, View } from '../../engine/skin';

/**
 * Base of the cells that lists show. A cell is given other records as the list changes, so it first hides every mark.
 * Without a record it shows nothing.
 */
export abstract class ListRenderer<T = any> extends View {
  /** A place: it stays when there is nothing in it, and `refresh` draws that too. */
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
    // If other code has hidden the cell, only that code shows it again.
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

  /** Shows the record that it holds now. */
  protected abstract refresh(): void;
}

/**
 * A cell with that skin, for classes that leave the kind of record to their subclasses: `class ClaimRow<T> extends
 * cellWith(ClaimRowSkin)<T>`.
 */
export const cellWith = <P>(cellSkin: Skin<P>) =>
  skinned(ListRenderer<any>, cellSkin) as unknown as abstract new <T>() => ListRenderer<T> & FieldsOf<P>;
