/**
 * Data of a skeletal clip named N, as three resources: N_ske_json (this file's SkeletonData), N_tex_json (a sheet of
 * the pictures, each with its anchor) and N_tex_png (the sheet's picture). All times are milliseconds, angles degrees.
 */
export interface SkeletonData {
  name: string;
  /** Key of a rig that many skeletons share; its bones, slots and animations come first, own ones replace them by name. */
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
  /** Name of the frame in the clip's sheet; a frame that the sheet lacks shows nothing. */
  picture?: string;
  alpha?: number;
  /** 'add' for light effects. */
  blend?: 'normal' | 'add';
}

export interface AnimationData {
  duration: number;
  /** How often it plays unless a caller says otherwise; 0 = for ever. */
  times: number;
  /** Milliseconds over which it takes over from the pose of the animation before; 0 when absent. */
  fadeIn?: number;
  /** Plays on when this one is over; without it, the last pose stays. */
  next?: string;
  bones?: Record<string, BoneTimelines>;
  slots?: Record<string, SlotTimelines>;
}

/** Values are added to the bone's own place (scale: multiplied); between two keys they run by the earlier key's ease. */
interface BoneTimelines {
  move?: [time: number, x: number, y: number, ease?: Ease][];
  turn?: [time: number, angle: number, ease?: Ease][];
  scale?: [time: number, x: number, y: number, ease?: Ease][];
}

export interface SlotTimelines {
  alpha?: [time: number, alpha: number, ease?: Ease][];
  /** Changes at once; null shows nothing. */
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
