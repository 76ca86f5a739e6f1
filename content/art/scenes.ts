import { room } from './kit/frame';
import { landscape } from './scenery';

// Large pictures behind scenes and windows.

export const backdrop = landscape(room);
