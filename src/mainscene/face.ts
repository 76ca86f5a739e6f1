import type { Image } from '../engine/image';
import { resources } from '../engine/resources';
import type { UnitVo } from '../player/hero/UnitVo';
import { frameOf } from '../widgets/goods/itemCells';

/** Shows a face in the frame of its grade. The frame appears together with the face. */
export function showFace(frame: Image, pic: Image, unit: UnitVo | undefined): void {
  const face = unit && `${unit.pic}_png`;
  pic.source = face;
  frame.source = unit && frameOf(unit.quality);
  frame.visible = !!face && !!resources.get(face);
  if (face) void resources.loadUntilThere(face).then(() => (frame.visible ||= pic.source === face));
}
