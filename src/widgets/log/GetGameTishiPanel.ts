import { fromFeatures } from '../../core/feature';
import type { News, NewsKind } from '../../core/hooks';
import { getLanguage } from '../../core/text/LanguageManager';
import { assign } from '../../engine/assign';
import { image, label } from '../../engine/kit';
import { single } from '../../engine/single';
import { skin, skinned } from '../../engine/skin';
import { CornerNotice, NOTICE, noticeFrame } from '../CornerNotice';
import { visit } from '../visit';

const PICTURE = { x: 10, y: 10, width: 64, height: 64 };

const GetGameTishiPanelSkin = skin(
  'GetGameTishiPanelSkin',
  NOTICE,
  noticeFrame(
    image('pic', PICTURE),
    label('nameLb', { x: 80, y: 30, width: 124, height: 48, size: 20, lineSpacing: -3, verticalAlign: 'middle' }),
  ),
);

interface Notice extends News {
  type: number;
}

/** Text of the button, if the kind of news has none of its own. */
const GO = 1001837 /* 前往 */;

/**
 * Tells that something has just begun, with a button that leads there: `GetGameTishiPanel.instance.show(0,
 * NewsKinds.boat)`.
 */
export class GetGameTishiPanel extends skinned(CornerNotice<Notice>, GetGameTishiPanelSkin) {
  static get instance(): GetGameTishiPanel {
    return single(GetGameTishiPanel);
  }

  protected readonly time = 4500;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.title.text = getLanguage(1001838 /* 消息 */);
    this.pic.on('came', this.shape, this);
  }

  override show(id: number, type: number, pid: string | number = 0, name = ''): void {
    const kind = id < 0 ? undefined : fromFeatures('news', type);
    if (!kind) return;
    kind.came?.();
    this.add({ type, id, pid, name });
  }

  protected tell(notice: Notice): void {
    const { pic, text, button = GO, value } = kindOf(notice);
    this.pic.source = typeof pic === 'string' ? pic : pic(notice);
    this.shape();
    this.nameLb.text = getLanguage(text, ...(value ? [value(notice)] : []));
    this.btn.text = getLanguage(button);
  }

  /** Keeps the shape of pictures that are higher than wide, such as the pins of a map. */
  private shape(): void {
    const { texture } = this.pic;
    const width = Math.min(1, texture.width / texture.height) * PICTURE.width;
    assign(this.pic, { width, x: PICTURE.x + (PICTURE.width - width) / 2 });
  }

  protected follow(notice: Notice): void {
    const { leads } = kindOf(notice);
    if (typeof leads === 'function') leads(notice);
    else leads.forEach(visit);
  }
}

const kindOf = ({ type }: Notice): NewsKind => fromFeatures('news', type)!;
