import { room } from './kit/frame';
import { landscape } from './scenery';

// The large pictures behind scenes and windows.

/** Dark wood behind every window. */
export const backdrop = landscape(room);
