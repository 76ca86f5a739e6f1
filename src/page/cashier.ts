// Stands in for a payment channel. It shows the order, says that nothing is charged, and confirms the order.

interface Order {
  ext?: string;
  name?: string;
  rmb?: number;
}

const texts = {
  title: '试玩购买',
  note: '这里没有支付渠道，不会收取任何费用，商品照常送到。',
  agree: '试玩购买',
  cancel: '取消',
  failed: '连接不上服务器，请再试一次。',
  gone: '这件商品现在买不了，没有收取任何费用。',
};

/**
 * Asks the server for the account's latest order. With the order's number, it confirms the order. The server books an
 * order only once, even if this is repeated.
 */
async function ask(fields: Record<string, unknown>): Promise<Order> {
  const form = Object.entries(fields).map(([name, value]) => `${name}=${encodeURIComponent(String(value))}`);
  const response = await fetch('openapi/trial_pay/1/', { method: 'POST', body: form.join('&') });
  if (!response.ok) throw new Error(`${response.status} from the cashier`);
  return response.json();
}

function add<K extends keyof HTMLElementTagNameMap>(parent: HTMLElement, tag: K, text = '') {
  const element = document.createElement(tag);
  element.textContent = text;
  parent.append(element);
  return element;
}

export async function openCashier({ openid, sid }: Record<string, unknown>): Promise<void> {
  const account = { openid, sid };
  const dialog = add(document.body, 'dialog');
  dialog.className = 'cashier';
  dialog.onclose = () => dialog.remove();
  add(dialog, 'h1', texts.title);
  const goods = add(dialog, 'p');
  const price = add(dialog, 'p');
  price.className = 'price';
  const note = add(dialog, 'p', texts.note);
  const buttons = add(dialog, 'footer');
  add(buttons, 'button', texts.cancel).onclick = () => dialog.close();
  const agree = add(buttons, 'button', texts.agree);

  let order: Order = {};
  const show = async () => {
    order = await ask(account);
    if (!order.ext) return dialog.close();
    goods.textContent = order.name ?? '';
    price.replaceChildren();
    add(price, 's', `¥${order.rmb}`);
    price.append(' ¥0');
  };
  const confirm = async () => {
    const { ext } = await ask({ ...account, ext: order.ext });
    if (ext) return dialog.close();
    note.textContent = texts.gone;
    agree.remove();
  };
  /** Shows or confirms the order. If this fails, the player can try again. */
  const run = async () => {
    agree.disabled = true;
    note.textContent = texts.note;
    try {
      await (order.ext ? confirm() : show());
    } catch {
      note.textContent = texts.failed;
    }
    agree.disabled = false;
  };
  agree.onclick = run;
  dialog.showModal();
  await run();
}
