import { Component } from './component';
import { holder, part } from './skin';

// What a skin is written with. Kit classes of their own files join here.

/** Holds parts; its empty areas let touches through unless the skin says otherwise. */
export const group = holder(Component, { touchThrough: true });
/** An area without looks of its own that takes touches. */
export const area = part(Component);
export { bitmapLabel } from './bitmapLabel';
export { button, toggleButton } from './button';
export { checkBox } from './checkBox';
export { image } from './image';
export { label } from './label';
export { column, row, tile } from './layouts';
export { list } from './list';
export { progressBar } from './progressBar';
export { richLabel } from './richLabel';
export { scroller } from './scroller';
export { textInput } from './textInput';
