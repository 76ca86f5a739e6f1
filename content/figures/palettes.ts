/*
 * Holds named sets of seven colours for the cloth, armour, weapon and light of a figure. Other
 * code picks a set by its key, as rows.ts does with `palette: 'sand'`. The sets are built once,
 * when the module loads, by a helper that turns positional strings into an object. The `satisfies`
 * at the end checks each set but keeps the exact keys, so a misspelt key can still be caught by
 * the compiler.
 */
import type { PaletteTrait } from './traits';

/**
 * Tied to the trait type: if a trait is added there, the helper below stops compiling until it
 * supplies a colour for it.
 */
type Colors = Record<PaletteTrait, string>;

/**
 * Only the position of an argument gives a colour its role, and the compiler can't notice two
 * swapped strings. For crimson, '#c23a2a' becomes `main`, '#5b2a1c' `second` and '#f2c14e' `trim`.
 * Keep to six hex digits: `mix` in paint.ts cuts a colour into three pairs, so '#fff' would give
 * 255, 15 and NaN.
 */
const colors = (
  main: string,
  second: string,
  trim: string,
  cape: string,
  metal: string,
  blade: string,
  glow: string,
): Colors => ({
  main,
  second,
  trim,
  cape,
  metal,
  blade,
  glow,
});

/** Colours that go together: cloth, second cloth, trim, cape or wings, armour, weapon, light. */
export const palettes = {
  crimson: colors('#c23a2a', '#5b2a1c', '#f2c14e', '#8a1f1f', '#c9a24a', '#e9eef4', '#ff9a3a'),
  azure: colors('#3f78c0', '#24406b', '#e6eefa', '#2c5a9a', '#b4c2d2', '#d8ecff', '#6ac8ff'),
  moss: colors('#5a9a3a', '#3a5a24', '#ead9a0', '#3f7a2a', '#a8a07a', '#d9a45a', '#b8e85a'),
  violet: colors('#7a4ab0', '#3d2460', '#e2c9ff', '#56308a', '#a89ac8', '#d8c4ff', '#c07aff'),
  snow: colors('#eef0f4', '#8fa6c4', '#5a86c0', '#c8dcf0', '#dfe6ee', '#f4fbff', '#a8e4ff'),
  night: colors('#3a4058', '#24283a', '#8fb4e0', '#2a2f48', '#6a748a', '#b8c8e0', '#7a9aff'),
  sun: colors('#f0a52e', '#a8501c', '#fff0c0', '#d8642a', '#e8c45a', '#fff0c4', '#ffd23a'),
  rose: colors('#e87a94', '#a83a5a', '#fff0e8', '#f4a8b8', '#e0b8a8', '#ffe4ec', '#ff8ab0'),
  jade: colors('#3aa68a', '#1f5a50', '#e8f4d8', '#2a8070', '#9ac4b0', '#c8f4e0', '#5affc8'),
  bronze: colors('#a8683a', '#5a3420', '#f0d8a8', '#7a4424', '#c08a4a', '#e8cfa0', '#ffb45a'),
  steel: colors('#6a7a8c', '#3f4a58', '#ffd65c', '#4a5a7a', '#aebccb', '#e4edf5', '#bfe0ff'),
  wine: colors('#8a2a4a', '#4a1a2c', '#f0c48a', '#5f1830', '#b08a8a', '#f4d8d8', '#ff5a7a'),
  gold: colors('#e8b93a', '#8a2a1f', '#fff4c8', '#b8321f', '#f4cf5a', '#fff0b0', '#ffe05a'),
  ink: colors('#2f3038', '#8a2420', '#d0b070', '#1f2028', '#565a66', '#c4ccd4', '#ff4a3a'),
  frost: colors('#7ab8dc', '#3a6a94', '#ffffff', '#a8dcf4', '#cfe4f0', '#bff0ff', '#8af0ff'),
  ember: colors('#d85a24', '#4a2018', '#ffd27a', '#f07a2a', '#8a5a4a', '#ffb45a', '#ff6a2a'),
  lotus: colors('#f4c8d4', '#7a9a6a', '#d8588a', '#f8e0e8', '#e8d0c8', '#ffd8e8', '#ff9ad0'),
  sand: colors('#d8bc8a', '#8a6a44', '#b84a2a', '#c89a5a', '#c8b08a', '#f0e4c8', '#ffe0a0'),
  storm: colors('#4a5aa8', '#2a3060', '#ffe27a', '#3a4488', '#8a9ac8', '#c8d8ff', '#ffe84a'),
  poison: colors('#7a8a2a', '#4a2a5a', '#c8e85a', '#5a3a70', '#8a8a6a', '#c8f07a', '#a8ff4a'),
  royal: colors('#6a2a8a', '#c8962e', '#ffe08a', '#b8283a', '#f0c850', '#f4ecff', '#ffc05a'),
  sea: colors('#2a8aa8', '#1a4a6a', '#ffd8a0', '#3ab0b8', '#8ac0c8', '#b8f0f0', '#4ae0ff'),
  bone: colors('#d8d0bc', '#5a5248', '#8a2a24', '#6a6258', '#b8b0a0', '#e8e4d8', '#c8ffb0'),
  peach: colors('#ffb088', '#b8584a', '#fff4dc', '#ff8a6a', '#e8c0a0', '#ffe8d0', '#ffb86a'),
} satisfies Record<string, Colors>;
