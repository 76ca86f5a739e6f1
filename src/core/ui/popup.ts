import { Button } from '../../engine/button';
import type { Image } from '../../engine/image';
import { image, label } from '../../engine/kit';
import type { Label } from '../../engine/label';
import { bundle, type PartProps, type PartsOfAll, type SkinNode, setProps, type View } from '../../engine/skin';
import { Beams, beams } from './Beams';
import { Confetti, confetti } from './Confetti';
import { lightBand, paper, ribbonTitle } from './style';

/** The shade is larger than the screen, so that it covers the screen even while the popup is still small. */
const dark = { source: 'kit_json.shade', left: -220, right: -220, top: -500, bottom: -500 };

/** The shade behind a popup. A tap on it closes the popup. */
export const cover = <const N extends string = 'bg1'>(name = 'bg1' as N) => image(name, dark);

/** A button that closes the popup, as a tap beside the popup does. */
export class WayOut extends Button {}

const HINT = 1000160 /* 点击空白处关闭 */;
/**
 * Pixels between a popup's frame and the line below, which says how to close the popup. `PILL` is the height of this
 * line.
 */
const LINE_DISTANCE = 24;
const PILL = 40;

/** The line below a popup's frame. It says how to close the popup. A tap on the line closes it, too. */
function wayOut<B extends string = never, L extends string = never>({
  name,
  text,
  ...props
}: PartProps & { name?: B; text?: L }): SkinNode<Record<B, WayOut> & Record<L, Label>> {
  const place = { left: 0, right: 0, top: 0, bottom: 0, align: 'center', verticalAlign: 'middle' } as const;
  const hint = { look: 'note', textId: HINT, stroke: 0, touchEnabled: false, ...place } as const;
  const looks = { kind: 'plain', up: 'kit_json.pill', width: 220, height: PILL, centerX: 0 };
  return {
    name,
    make: () => setProps(new WayOut(), { ...looks, ...props }),
    children: [text ? label(text, hint) : label(hint)],
  };
}

interface FrameProps<T, B, L> extends PartProps {
  height: number;
  /** Name of the title's label, if code changes the title. */
  title?: T;
  textId?: number;
  text?: string;
  /** Names of the line that closes the popup and of its label, if code uses them. */
  close?: B;
  hint?: L;
  /** Pixels between the frame and this line, if something else stands between them. */
  apart?: number;
  /** Whether the popup stays until the player has answered. */
  stays?: boolean;
}
const widths = { small: 520, middle: 584, large: 616 };

/** Type of the functions below. They describe a part with a shade behind it. `Own` has their additional properties. */
type OverShade<Own> = <
  N extends string,
  const C extends readonly SkinNode<any>[],
  T extends string = never,
  B extends string = never,
  L extends string = never,
  const S extends string = 'bg1',
>(
  name: N,
  props: FrameProps<T, B, L> & Own & { shade?: S },
  ...children: C
) => SkinNode<Record<S | N, Image> & Record<T | L, Label> & Record<B, WayOut> & PartsOfAll<C>>;

function framed(
  make: typeof paper,
  name: string,
  { title, text, textId, close, hint, apart = LINE_DISTANCE, stays, ...props }: FrameProps<string, string, string>,
  children: readonly SkinNode<any>[],
): SkinNode<any> {
  const isPlaced = [props.y, props.top, props.bottom].some((place) => place !== undefined);
  const caption = { text, textId };
  const hasTitle = title || text || textId;
  return make(
    name,
    { ...(!isPlaced && { centerY: 0 }), ...props },
    ...children,
    ...(hasTitle ? [title ? ribbonTitle(title, caption) : ribbonTitle(caption)] : []),
    ...(stays ? [] : [wayOut({ name: close, text: hint, bottom: -apart - PILL })]),
  );
}

/**
 * A popup with a shade behind it. It has paper, a title on a ribbon, and a line that closes it. By default it lies in
 * the middle of the screen. Use 'small' for a question, 'middle' for a list, and 'large' to fill the whole screen.
 *
 *     skin('BuyTimesPanelSkin', SCREEN, popup('panel', { size: 'small', height: 440, textId: 1002016 }, stepper('count')))
 */
export const popup: OverShade<{ size?: keyof typeof widths }> = (
  name,
  { size = 'middle', shade, ...props },
  ...children
) => bundle(cover(shade), framed(paper, name, { width: widths[size], ...props }, children));

/** Shows what the player has just received, on a bright band across the screen with beams behind it. */
export const band: OverShade<unknown> = (name, { shade, ...props }, ...children) => {
  // The beams are larger than any screen.
  const light = beams({ centerX: 0, centerY: 0, width: 1480, height: 1480 });
  const paper = confetti({ left: 0, right: 0, top: 0, bottom: 0 });
  return bundle(cover(shade), light, paper, framed(lightBand, name, props, children));
};

/** Switches the beams and the confetti of a `band` on or off. What is only shown, and not received, has none. */
export function celebrate({ children }: View, isOn: boolean): void {
  for (const part of children) if (part instanceof Beams || part instanceof Confetti) part.visible = isOn;
}
