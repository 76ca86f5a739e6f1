/*
 * Shows the operators' notice with its reward. Opening draws what GongGaoData holds and fetches a
 * notice only if there is none. When the fetch ends, `update1` either fills the panel or closes
 * it; when a claim succeeds, `update` redraws only the reward, so the text keeps its scroll
 * position.
 */
import { UI_ID_GONGGAO } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { getReplaceString } from '../../core/text/LanguageManager';
import { Dialog } from '../../core/ui/Dialog';
import { popup } from '../../core/ui/popup';
import { closeButton, divider, moreBelow, SCREEN } from '../../core/ui/style';
import { TAP } from '../../engine/component';
import { button, group, image, label, richLabel, scroller } from '../../engine/kit';
import { escapeMarkup } from '../../engine/markup';
import { single } from '../../engine/single';
import { skin, skinned } from '../../engine/skin';
import { GongGaoData } from './GongGaoData';
import { GongGaoEvent, GongGaoReqEvent } from './GongGaoEvents';

/**
 * Shared by the scroller and the text in it, so that lines wrap at the visible width and need no
 * sideways scrolling.
 */
const TEXT = 552;

const GongGaoPanelSkin = skin(
  'GongGaoPanelSkin',
  SCREEN,
  popup(
    'panel',
    { size: 'large', height: 880, textId: 1005500 /* 公告 */ },
    image({ source: '243_bg_jpg', x: 10, y: 10, width: 596, height: 210 }),
    label('title', { look: 'headingOnPaper', left: 32, right: 32, y: 236, align: 'center', fit: true }),
    divider({ y: 282, width: 500 }),
    scroller(
      'bar',
      { x: 32, top: 308, bottom: 116, width: TEXT, horizontal: false, bars: false },
      richLabel('content', { look: 'onPaper', width: TEXT, lineSpacing: 8 }),
    ),
    moreBelow('more', { bottom: 104 }),
    group(
      'reward',
      { x: 92, bottom: 22, width: 84, height: 84 },
      image({ source: 'ui_json.ui_56', width: 84, height: 84 }),
      image({ source: 'gold_png', x: 12, y: 8, width: 60, height: 60 }),
      label({ look: 'count', x: 8, y: 56, width: 68, align: 'right', text: '50' }),
    ),
    button('btn', { kind: 'claim', bottom: 28, width: 260, textId: 1005504 /* 领取 */ }),
    closeButton('closeBtn', { right: -8, top: -30 }),
  ),
);

/** The notice of the operators. It opens by itself when there is a new one. */
export class GongGaoPanel extends skinned(Dialog, GongGaoPanelSkin) {
  static get instance(): GongGaoPanel {
    return single(GongGaoPanel);
  }

  protected override closeParts = ['closeBtn'];
  protected override isNews = true;
  protected override lift = 60;

  protected override childrenCreated(): void {
    super.childrenCreated();
    const notices = GongGaoData.instance;
    this.watch(notices, ['update'], this.showReward);
    // After a failed fetch there may still be no notice, and an empty panel has nothing to offer.
    this.watch(notices, ['update1'], () => (notices.myVo ? this.showNotice() : this.destory()));
    this.btn.on(TAP, () => {
      // Before the notice has arrived there is no id to claim, so the tap does nothing.
      if (notices.myVo) MvcEventDispatcher.dispatch(UI_ID_GONGGAO, new GongGaoEvent({ id: notices.myVo.id }));
    });
  }

  override show(): void {
    super.show();
    // Draws before the fetch, so that the panel starts with empty texts instead of those from the
    // skin.
    this.showNotice();
    if (!GongGaoData.instance.myVo) MvcEventDispatcher.dispatch(UI_ID_GONGGAO, new GongGaoReqEvent());
  }

  destory(): void {
    this.hide();
  }

  private showNotice(): void {
    const { title = '', content = '', time = '', zone = '' } = GongGaoData.instance.myVo ?? {};
    this.title.text = title;
    // Both values are put into markup, so they are escaped; a '<' in a zone's name would otherwise
    // be read as a tag. The content isn't escaped, because it is markup itself.
    const lit = [time, zone].map((value) => `<font color="#28721a">${escapeMarkup(value)}</font>`);
    // The order counts: the time fills the first place, the zone the second.
    this.content.markup = getReplaceString(content, ...lit);
    // Measured after the text is set, since the height depends on it. The hint appears only if the
    // text is higher than the visible part.
    this.more.visible = this.content.textHeight > this.bar.height;
    // A new notice starts at its top, wherever the last one was scrolled to.
    this.bar.scrollV = 0;
    this.showReward();
  }

  private showReward(): void {
    const { rewardbol, isNew } = GongGaoData.instance;
    this.reward.visible = !rewardbol;
    // Beside the reward, the button leaves room for it.
    this.btn.pin({ centerX: rewardbol ? 0 : 22 });
    // Disabled both when the reward is hidden and when this notice's id is the one already
    // rewarded. Without a notice isNew is false, so the button is disabled then too.
    this.btn.enabled = !rewardbol && isNew;
  }
}
