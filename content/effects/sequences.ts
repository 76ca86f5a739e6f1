/** An effect with a drawing for each frame. */
export interface Sequence {
  /** The kind of file that the client asks for: `N_json` for frames, `N_ske_json` for a skeleton, or both. */
  as: 'frames' | 'skeleton' | 'both';
  frames: number;
  fps: number;
  draw: (t: number) => string;
  /** Names of the skeleton's animations. They play once, or for ever with `loop`. */
  animations?: string[];
  loop?: boolean;
  /** Pixels for each unit of the stage. Soft light needs less than one. */
  pixels?: number;
}

export const frames = (
  frames: number,
  fps: number,
  draw: Sequence['draw'],
  more: Partial<Sequence> = {},
): Sequence => ({
  as: 'frames',
  frames,
  fps,
  draw,
  ...more,
});

export const skeletal = (
  frames: number,
  fps: number,
  draw: Sequence['draw'],
  more: Partial<Sequence> = {},
): Sequence => ({
  as: 'skeleton',
  frames,
  fps,
  draw,
  ...more,
});
