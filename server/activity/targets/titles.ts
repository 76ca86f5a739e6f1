import type { TitleVo } from '../../../src/activity/targets/tables';
import { Conditions } from '../../../src/config/conditions';
import { add, TEAM_SHARE, type Values } from '../../../src/config/growth';
import { id } from '../../core/body';
import { type Feature, request, slice } from '../../core/feature';
import { meets } from '../../core/gates';
import { sendTotal } from '../../core/goods';
import type { Player } from '../../core/player';
import { Codes, Refusal } from '../../core/refusal';
import { type Row, rows } from '../../core/tables';
import { sendLineUp } from '../../player/heroes';

const titles = rows<Row<typeof TitleVo> & { condition?: string }>('title');

/** The best title of the campaign for a player who stands before that stage. */
export function wonBefore(stage: number): number {
  const isWon = ({ condition = '' }) => {
    const [kind, value] = condition.split('_').map(Number);
    return kind === Conditions.stage && value < stage;
  };
  return titles.all.findLast(isWon)?.id ?? 0;
}

/** What a title adds to each hero of the line-up. */
export function titleGains(title: number): Values {
  const gains: Values = {};
  add(gains, titles.find(title)?.effect, TEAM_SHARE);
  return gains;
}

const saved = slice('titles', ({ past }: Player) => ({
  /** Titles that are given for a time, and when they end, in milliseconds. */
  given: new Map<number, number>(),
  worn: wonBefore(past),
}));

function owns(player: Player, title: number): boolean {
  const condition = titles.find(title)?.condition;
  const isWon = Boolean(condition) && meets(player, condition!);
  return isWon || (saved(player).given.get(title) ?? 0) > player.world.now();
}

export function wornTitle(player: Player): number {
  const { worn } = saved(player);
  return worn && owns(player, worn) ? worn : 0;
}

/** Gives a title until a moment. If the player had the same title already, its end moves there. */
export function bestow(player: Player, title: number, until: number): void {
  saved(player).given.set(title, until);
  awaitEnd(player, title);
}

function awaitEnd(player: Player, title: number): void {
  const until = saved(player).given.get(title);
  if (!until) return;
  player.world.after(until - player.world.now(), () => {
    if (saved(player).worn === title && !wornTitle(player)) wear(player, 0);
  });
}

function wear(player: Player, title: number): void {
  saved(player).worn = title;
  sendTotal(player, { type: 'titleId', number: title, show: 1 });
  sendLineUp(player);
}

export const titlesFeature = {
  requests: {
    TITLE_INFO: request({}, (player) => ({
      curTitleId: wornTitle(player),
      titles: titles.all.flatMap(({ id }) => (owns(player, id) ? [id] : [])),
    })),
    TITLE_ON: request({ titleId: id }, (player, { titleId }) => {
      if (!owns(player, titleId)) throw new Refusal(Codes.missing);
      wear(player, titleId);
    }),
    TITLE_OFF: request({ titleId: id }, (player) => wear(player, 0)),
  },
  loginReply: (player) => ({ titleId: wornTitle(player) }),
  // The timer is lost if the server has restarted since the title was given.
  entered: (player) => awaitEnd(player, saved(player).worn),
  lineUpGains: (player) => titleGains(wornTitle(player)),
} satisfies Feature;
