import type { OfficeVo } from '../../../src/activity/targets/tables';
import { Functions } from '../../../src/config/functions';
import { add, TEAM_SHARE, type Values } from '../../../src/config/growth';
import { type Feature, request, slice } from '../../core/feature';
import { requireOpen } from '../../core/gates';
import { grantQuietly, pay } from '../../core/goods';
import type { Player } from '../../core/player';
import { Codes, Refusal } from '../../core/refusal';
import { type Row, rows } from '../../core/tables';
import { sendLineUp } from '../../player/heroes';

// Players buy one office after the other with merit. Each office pays once a day, and makes the line-up stronger.

const offices = rows<Row<typeof OfficeVo>>('position');
/** Campaign stages for each office of an account that starts far into the game. */
const STAGES_PER_OFFICE = 200;

const saved = slice('office', ({ past }: Player) => ({ office: Math.floor(past / STAGES_PER_OFFICE), paidOn: 0 }));

export const officeHeld = (player: Player): number => saved(player).office;

/** What an office gives to each hero of the line-up. */
export function officeGains(office: number): Values {
  const gains: Values = {};
  add(gains, offices.find(office)?.effect, TEAM_SHARE);
  return gains;
}

const isPaid = (player: Player): boolean => saved(player).paidOn === player.day;

export const officeFeature = {
  requests: {
    /** Whether today's pay was taken, as 0 or 1. */
    OFFICE_INFO: request({}, (player) => Number(isPaid(player))),
    OFFICE_DRAW: request({}, (player) => {
      requireOpen(player, Functions.office);
      if (isPaid(player)) throw new Refusal(Codes.missing);
      saved(player).paidOn = player.day;
      grantQuietly(player, offices.find(saved(player).office)!.reward);
    }),
    /** The next office. The client changes its own record. */
    OFFICE_UP: request({}, (player) => {
      requireOpen(player, Functions.office);
      const record = saved(player);
      if (!offices.find(record.office + 1)) throw new Refusal(Codes.missing);
      pay(player, offices.find(record.office)!.consume);
      record.office++;
      sendLineUp(player);
    }),
  },
  loginReply: (player) => ({ officialId: saved(player).office }),
  lineUpGains: (player) => officeGains(saved(player).office),
} satisfies Feature;
