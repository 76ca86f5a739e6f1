import { titleGains, wonBefore } from '../../../server/activity/targets/titles';
import { Functions } from '../../../src/config/functions';
import type { Growth } from '../parts';

/** The player wears the best title of the campaign. */
export default { fun: Functions.titles, lineUp: ({ stage }) => titleGains(wonBefore(stage)) } satisfies Growth;
