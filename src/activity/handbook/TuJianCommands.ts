/*
 * Asks the server which kinds of heroes and equipment the player has had, and keeps each reply in
 * TuJianData. The list is replaced before its counter rises, so a panel that redraws on `update`
 * or `useupdate` finds the new kinds.
 */
import { UI_ID_TUJIAN } from '../../core/constants';
import { command } from '../../core/mvc/command';
import { controller } from '../../core/mvc/events';
import { RmList } from '../../core/net/RmList';
import { listOf } from '../../core/util/listOf';
import { TuJianData } from './TuJianData';
import { TuJianEquipInfoEvent, TuJianRoleInfoEvent } from './TuJianEvents';

const TuJianRoleInfoCommand = command(TuJianRoleInfoEvent, RmList.WAR_HEROTUJIAN, {
  reply(ids) {
    TuJianData.instance.heroList = listOf(ids);
    TuJianData.instance.update++;
  },
});

const TuJianEquipInfoCommand = command(TuJianEquipInfoEvent, RmList.WAR_EQUIPTUJIAN, {
  reply(ids) {
    TuJianData.instance.equipList = listOf(ids);
    TuJianData.instance.useupdate++;
  },
});

export const TuJianController = controller(UI_ID_TUJIAN, TuJianRoleInfoCommand, TuJianEquipInfoCommand);
