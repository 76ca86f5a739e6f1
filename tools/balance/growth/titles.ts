import { gainsOf, wonBefore } from '../../../server/activity/targets/titles';
import type { Growth } from '../parts';

/** The title that the campaign has brought is worn. */
export default { fun: 34, lineUp: ({ stage }) => gainsOf(wonBefore(stage)) } satisfies Growth;
