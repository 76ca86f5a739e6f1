/** An effect whose every frame is drawn anew. */
export interface Sequence {
  /** Resource names: frame clips ask for it as `N_json`, skeletal ones as `N_ske_json`; some are asked for as both. */
  as: 'frames' | 'skeleton' | 'both';
  frames: number;
  fps: number;
  draw: (t: number) => string;
  /** Names of the skeletal clip's animations; it plays once, or for ever where `loop` says so. */
  animations?: string[];
  loop?: boolean;
  /** Pixels for each unit of the stage; soft light needs less than one. */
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
