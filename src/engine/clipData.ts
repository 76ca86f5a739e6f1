/**
 * Data of a skeletal clip named N, as three resources: N_ske_json (this file's SkeletonData), N_tex_json (a sheet of
 * the pictures, each with its anchor) and N_tex_png (the sheet's picture). All times are milliseconds, angles degrees.
 */
export interface SkeletonData {
  name: string;
  /**
   * Key of a rig that many skeletons share. The skeleton takes its bones, slots and animations, and may change some of
   * them.
   */
  rig?: string;
  bones?: BoneData[];
  /** Drawn in this order, the first one at the back. */
  slots?: SlotData[];
  animations?: Record<string, AnimationData>;
}

/** A bone's place relative to its parent; parents stand before their children. */
export interface BoneData {
  name: string;
  parent?: string;
  x?: number;
  y?: number;
  angle?: number;
  scaleX?: number;
  scaleY?: number;
}

export interface SlotData {
  name: string;
  bone: string;
  /** Name of a frame in the clip's sheet. If the sheet lacks the frame, the slot stays empty. */
  picture?: string;
  alpha?: number;
  /** 'add' for light effects. */
  blend?: 'normal' | 'add';
}

export interface AnimationData {
  duration: number;
  /** How often the animation plays unless the caller says otherwise. 0 means for ever. */
  times: number;
  /** Milliseconds in which the pose of the previous animation turns into this one. 0 when absent. */
  fadeIn?: number;
  /** The animation that follows this one. Without it, the last pose stays. */
  next?: string;
  bones?: Record<string, BoneTimelines>;
  slots?: Record<string, SlotTimelines>;
}

/**
 * Each key changes the bone's rest pose: `move` and `turn` add to it, `scale` multiplies it. The ease of a key leads to
 * the next key.
 */
interface BoneTimelines {
  move?: [time: number, x: number, y: number, ease?: Ease][];
  turn?: [time: number, angle: number, ease?: Ease][];
  scale?: [time: number, x: number, y: number, ease?: Ease][];
}

export interface SlotTimelines {
  alpha?: [time: number, alpha: number, ease?: Ease][];
  /** The picture changes at once. Null shows no picture. */
  picture?: [time: number, picture: string | null][];
}

export type Ease = 'linear' | 'in' | 'out' | 'inOut' | 'step';

/**
 * Data of a frame clip named N, as two resources: N_json (this) and N_png (the frames' sheet picture).
 * Each frame is cut from the sheet and laid at its offset from the clip's origin, all in units of the stage.
 */
export interface FrameClipData {
  fps: number;
  frames: { x: number; y: number; w: number; h: number; offX: number; offY: number }[];
  /** First frame (from 1) of each named section. */
  labels?: Record<string, number>;
}
