/*
 * Claims the reward of the notice and fetches the notice itself. The claim goes to the game
 * server, the fetch over HTTP to the login service. Both put their result into GongGaoData and
 * then raise a counter, which tells the views to redraw.
 */
import { ConfigManager } from '../../config/loading/ConfigManager';
import { ShopBuyShowPanel } from '../../core/anim/ShopBuyShowPanel';
import { UI_ID_GONGGAO } from '../../core/constants';
import { command } from '../../core/mvc/command';
import { controller } from '../../core/mvc/events';
import { RmList } from '../../core/net/RmList';
import { Main } from '../../core/startup/Main';
import { ErrorCode } from '../../core/text/ErrorCode';
import { platform } from '../../engine/platform';
import { GongGaoData } from './GongGaoData';
import { GongGaoEvent, GongGaoReqEvent } from './GongGaoEvents';

/**
 * Only the amount shown after a claim. The panel has its own text '50', so both must change
 * together.
 */
const GOLD = 50;
const FAILED = 100192 /* 公告暂时取不到，… */;

const GongGaoCommand = command(GongGaoEvent, RmList.SHARE_GONGGAO, {
  body: ({ id }) => ({ id }),
  reply(_, { id }) {
    const notices = GongGaoData.instance;
    // Set before `update` goes up, as the panel then reads isNew, which compares this id.
    notices.rewardedId = id;
    notices.update++;
    ShopBuyShowPanel.show1('gold_png', GOLD, 2);
  },
});

/** The address of the login service. Some channels can only use HTTPS. */
function address(): string {
  const { PF_KAV, PF_BEX, PF_FEL, loginVars } = Main;
  const isSafe = Main.VERSION(PF_KAV, PF_BEX, PF_FEL) && Number(loginVars.httpProtocol) === 1;
  return `${ConfigManager.instance.getConfig(isSafe ? 'mainServerHttps' : 'mainServer') ?? ''}api/proclamation/1/`;
}

const GongGaoReqCommand = command(GongGaoReqEvent, async () => {
  const notices = GongGaoData.instance;
  try {
    const { latestGameProclamation: latest } = JSON.parse(await platform.http(address(), ''));
    // A reply without a notice takes the same path as a failed request.
    if (!latest) throw new Error('no notice');
    notices.myVo = latest;
  } catch (error) {
    console.log('error : ', error);
    ErrorCode.addCode(FAILED);
  }
  // Goes up after a failure too, so that a panel waiting without a notice learns of it and closes.
  notices.update1++;
});

export const GongGaoController = controller(UI_ID_GONGGAO, GongGaoCommand, GongGaoReqCommand);
