/*
 * Puts a picture into a frame that is chosen by grade, and hides the frame while the picture's
 * resource isn't there.
 */
import type { Image } from '../engine/image';
import { resources } from '../engine/resources';
import type { UnitVo } from '../player/hero/UnitVo';
import { frameOf } from '../widgets/goods/itemCells';

export const faceOf = ({ pic }: UnitVo): string => `${pic}_png`;

/** Shows a picture in the frame of its grade. The frame appears together with the picture. */
export function showFramed(frame: Image, pic: Image, source: string | undefined, quality?: number): void {
  pic.source = source;
  frame.source = quality === undefined ? undefined : frameOf(quality);
  frame.visible = !!frame.source && !!source && !!resources.get(source);
  // The same image may have got another picture by the time this one has loaded, so the source is
  // compared again.
  if (source && frame.source)
    void resources.loadUntilThere(source).then(() => (frame.visible ||= pic.source === source));
}

export const showFace = (frame: Image, pic: Image, unit: UnitVo | undefined): void =>
  showFramed(frame, pic, unit && faceOf(unit), unit?.quality);
