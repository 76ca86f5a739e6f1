import { Component } from './component';
import { holder, part } from './skin';

// All parts that skins are made of. Kit classes with a file of their own are exported here, too.

/** Holds other parts. Its empty areas let touches through unless the skin says otherwise. */
export const group = holder(Component, { touchThrough: true });
/** An invisible area that takes touches. */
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
