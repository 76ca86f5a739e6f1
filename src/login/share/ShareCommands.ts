/*
 * Connects the share events with the server and writes the answers into `ShareData`. A
 * `ShareEvent` or `ShareUpdateEvent` brings back the whole state, which `setState` stores; a claim
 * brings no state, so its reply adjusts the fields itself. Both end by raising `update`, whose
 * setter derives the notes and offers before the views hear of it. `setState` may itself send
 * further `ShareUpdateEvent`s, whose replies pass through it again.
 */
import { UI_ID_SHARE } from '../../core/constants';
import { tellFeatures } from '../../core/feature';
import { command } from '../../core/mvc/command';
import { controller, MvcEventDispatcher } from '../../core/mvc/events';
import { RmList } from '../../core/net/RmList';
import { Main } from '../../core/startup/Main';
import { Codes } from '../../core/text/codes';
import { ErrorCode } from '../../core/text/ErrorCode';
import { CONFIRMED, Favours, Steps } from './rules';
import { ShareData, type ShareState } from './ShareData';
import { RealNameEvent, ShareChangeEvent, ShareDrawEvent, ShareEvent, ShareUpdateEvent } from './ShareEvents';
import { ShareRewardDefinition } from './tables';

/** Takes the player's state, and tells the server what the channel has confirmed and the server doesn't know yet. */
function setState(state: ShareState | undefined): void {
  // An empty reply leaves the held state as it was, and no view is told.
  if (!state) return;
  // The server's name for this field differs from the one in `ShareData`, so it is taken out and
  // put back renamed. `Object.assign` goes through setters, so `shareCd` restarts the countdown.
  const { verifyRealNameState: realNameState, ...others } = state;
  const data = Object.assign(ShareData.instance, others, { realNameState });
  const settings = Main.gameSettingData;
  const report = (kind: number) => MvcEventDispatcher.dispatch(UI_ID_SHARE, new ShareUpdateEvent({ idx: kind }));
  // On these platforms a state of due or beyond counts as proof of the small client. Without this
  // setting `derive` would not show the note for the due reward.
  if ((Main.isZEBType || Main.VERSION(Main.PF_OKA, Main.PF_TIK)) && data.microEndState >= Steps.due) {
    settings.has_micro_client = CONFIRMED;
  }
  // A report goes out just while the server still says to do. Its reply comes back through
  // `setState`, so the exchange ends once the server has moved the state on.
  if (settings.is_focus === CONFIRMED && data.attentionState === Steps.toDo) report(Favours.follow);
  if (Main.isZEBType && data.attentionState >= Steps.over) settings.is_focus = CONFIRMED;
  if (settings.has_micro_client === CONFIRMED && data.microEndState === Steps.toDo) report(Favours.smallClient);
  if (settings.is_realverify === CONFIRMED && realNameState === Steps.toDo) report(Favours.realName);
  // Has to come last: the setter behind it calls `derive`, which reads the settings and states
  // changed above.
  data.update++;
}

const ShareCommand = command(ShareEvent, RmList.SHARE_INFO, { reply: setState });

const ShareUpdateCommand = command(ShareUpdateEvent, RmList.SHARE_UPDATE, {
  body: ({ idx }) => ({ type: idx }),
  reply: setState,
  // Several things may have been done at once.
  inTurn: true,
});

const ShareDrawCommand = command(ShareDrawEvent, RmList.SHARE_DRAW, {
  body: ({ idx }) => ({ type: idx }),
  // What was claimed is known from the request, not from the answer. The two share rewards are
  // counters, so 2 waiting rewards become 1, while the other kinds are finished for good.
  reply(_, { idx }) {
    const sharing = ShareData.instance;
    if (idx === Favours.share) sharing.shareCanTakeNum--;
    if (idx === Favours.shareOften) sharing.shareExtTakeNum--;
    if (idx === Favours.follow) sharing.attentionState = Steps.over;
    if (idx === Favours.smallClient) sharing.microEndState = Steps.over;
    if (idx === Favours.realName) sharing.realNameState = Steps.over;
    tellFeatures('showRewards', ShareRewardDefinition.instance.getVo(idx)?.reward ?? '');
    // Raised after the fields have changed, so that the note on the tab goes out with the claimed
    // reward.
    sharing.update++;
  },
});

const ShareChangeCommand = command(ShareChangeEvent, () => {
  ShareData.instance.hearShared();
});

const RealNameCommand = command(RealNameEvent, RmList.VERIFIED_NAME, {
  body: ({ realName, idCard }) => ({ realName, idCard }),
  // Success doesn't set `realNameState` here. `realNameSuccess` reports the kind, and the reply to
  // that report brings the new state. Status 1 blames the name, any other failure the number.
  reply({ status }) {
    if (status === 0) ShareData.instance.realNameSuccess();
    else ErrorCode.addCode(status === 1 ? Codes.noRealName : Codes.noIdentity);
  },
});

export const ShareController = controller(
  UI_ID_SHARE,
  ShareCommand,
  ShareUpdateCommand,
  ShareDrawCommand,
  ShareChangeCommand,
  RealNameCommand,
);
