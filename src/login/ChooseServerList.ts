import { getLanguage } from '../core/text/LanguageManager';
import { Dialog } from '../core/ui/Dialog';
import { ListRenderer } from '../core/ui/ListRenderer';
import { popup } from '../core/ui/popup';
import { filling, lacquer, paperInner, prints, SCREEN, scrollList } from '../core/ui/style';
import { closest, TAP, type Touch } from '../engine/component';
import { button, image, label } from '../engine/kit';
import { column } from '../engine/layouts';
import { single } from '../engine/single';
import { skin, skinned } from '../engine/skin';
import { LoginData, type ServerVo } from './LoginData';

/** Picture of a server's state: closed, new or busy. */
export const stateImage = ({ state }: ServerVo): string => `load${{ 0: 3, 1: 2 }[state] ?? 1}`;

const ChooseServerRenderSkin = skin(
  'ChooseServerRenderSkin',
  { width: 140, height: 64, touchChildren: false },
  image('bg', { source: 'kit_json.paperInner', percentWidth: 100, percentHeight: 100 }),
  label('nameLb', {
    look: 'tab',
    ...filling(),
  }),
);

/** An entry for a page of game servers. */
export class ChooseServerRender extends skinned(ListRenderer<number>, ChooseServerRenderSkin) {
  protected refresh(): void {
    const places = LoginData.instance.placesOf(this.data);
    // “最近登录” “{0}-{1}服”
    this.nameLb.text = this.data === 0 ? getLanguage(1001310) : getLanguage(1001311, ...places);
    this.selected = this.data === LoginData.instance.nowIdx;
  }

  override get selected(): boolean {
    return super.selected;
  }
  override set selected(selected: boolean) {
    super.selected = selected;
    this.bg.visible = selected;
    this.nameLb.setLooks(
      selected ? { color: '#000000', stroke: 0 } : { color: '#ffeccc', stroke: 2, strokeColor: '#710e0e' },
    );
  }
}

const ChooseServerRender1Skin = skin(
  'ChooseServerRender1Skin',
  { width: 380, height: 66, touchChildren: false },
  paperInner({ x: 0, width: 380, height: 62 }),
  label('id', { look: 'noteOnPaper', x: 16, width: 46, top: 0, bottom: 4, align: 'center', verticalAlign: 'middle' }),
  label('nameLb', { look: 'headingOnPaper', size: 24, x: 72, width: 180, top: 0, bottom: 4, verticalAlign: 'middle' }),
  image('stateSign', { right: 14, y: 16 }),
  image('select', { source: 'kit_json.chosen', width: 380, height: 62 }),
);

/** An entry for a game server. */
export class ChooseServerRender1 extends skinned(ListRenderer<number | string>, ChooseServerRender1Skin) {
  protected refresh(): void {
    const server = LoginData.instance.getServer(this.data);
    this.visible = !!server;
    this.select.visible = false;
    if (!server) return;
    this.id.text = server.id;
    this.nameLb.text = server.name;
    this.stateSign.source = stateImage(server);
  }
}

const ChooseServerListSkin = skin(
  'ChooseServerListSkin',
  SCREEN,
  popup(
    'panel',
    { height: 782, title: 'title', textId: 1001306 /* 选择服务器 */, close: 'btn' },
    lacquer(
      { x: 16, y: 56, width: 160, height: 604 },
      scrollList('bar', 'areaList', {
        x: 10,
        y: 10,
        width: 140,
        height: 584,
        itemRenderer: () => ChooseServerRender,
        layout: column({ vgap: 4 }),
      }),
    ),
    scrollList('bar1', 'list', {
      x: 186,
      y: 60,
      width: 384,
      height: 600,
      foot: prints.town,
      itemRenderer: () => ChooseServerRender1,
      layout: column({ vgap: 9 }),
    }),
    label('quiet', {
      look: 'noteOnPaper',
      x: 186,
      y: 300,
      width: 384,
      align: 'center',
      text: '还没有登录过服务器',
    }),
    button('btn0', { centerX: 0, bottom: 28, width: 240, kind: 'second', textId: 1000003 /* 取消 */ }),
  ),
);

/** Lets the player choose a game server, page by page. */
export class ChooseServerList extends skinned(Dialog, ChooseServerListSkin) {
  static get instance(): ChooseServerList {
    return single(ChooseServerList);
  }

  protected override closeParts = ['btn0'];
  protected override lift = 60;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.areaList.on(TAP, ({ target }: Touch) => {
      const area = closest(target, ChooseServerRender);
      if (area) this.showPage(area.data);
    });
    this.list.on(TAP, ({ target }: Touch) => {
      const server = closest(target, ChooseServerRender1);
      if (server) this.choose(server);
    });
  }

  override show(): void {
    super.show();
    const login = LoginData.instance;
    this.areaList.dataProvider = login.areaArray;
    this.showPage(login.nowIdx);
  }

  private showPage(page: number): void {
    const login = LoginData.instance;
    login.nowIdx = page;
    login.setServiceList();
    this.list.dataProvider = login.list;
    this.bar1.scrollV = 0;
    this.quiet.visible = !login.list.length;
    for (const area of this.areaList.cellsOf(ChooseServerRender)) area.selected = area.data === page;
  }

  private choose(server: ChooseServerRender1): void {
    const login = LoginData.instance;
    for (const other of this.list.cellsOf(ChooseServerRender1)) other.select.visible = other === server;
    login.curVo = login.getServer(server.data);
    login.update++;
    this.hide();
  }
}
