import { View } from '../../engine/skin';

/** Base of the cells that lists show. A cell is given other records as the list changes, so it first hides every mark. */
export abstract class ListRenderer<T = any> extends View {
  #data!: T;
  #selected = false;

  get data(): T {
    return this.#data;
  }
  set data(data: T) {
    this.#data = data;
    this.refresh();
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
