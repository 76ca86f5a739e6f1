import { type FieldsOf, type Skin, skinned, View } from '../../engine/skin';

/**
 * Base of the cells that lists show. A cell is given other records as the list changes, so it first hides every mark.
 * Without a record it shows nothing.
 */
export abstract class ListRenderer<T = any> extends View {
  /** A place: it stays when there is nothing in it, and `refresh` draws that too. */
  protected isPlace = false;
  #data!: T;
  #selected = false;
  #isGone = false;

  get data(): T {
    return this.#data;
  }
  set data(data: T | undefined) {
    this.#data = data as T;
    const isEmpty = !this.isPlace && (data === undefined || data === null);
    // If other code has hidden the cell, only that code shows it again.
    if (isEmpty ? this.visible : this.#isGone) {
      this.visible = !isEmpty;
      this.#isGone = isEmpty;
    }
    if (!isEmpty) this.refresh();
  }

  get selected(): boolean {
    return this.#selected;
  }
  set selected(selected: boolean) {
    this.#selected = selected;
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
