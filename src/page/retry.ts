/** Reloads the page. If the server can't be reached, this shows a message instead of the browser's own error page. */
export async function reloadPage(): Promise<void> {
  // An app contains its page, so only a page from a server can fail to load again.
  const isServed = location.protocol.startsWith('http');
  try {
    if (isServed) await fetch(location.href, { method: 'HEAD', cache: 'no-store' });
    location.reload();
  } catch {
    offerRetry('连接不上服务器，点击重试');
  }
}

/** Covers the page with a message. A tap reloads the page. Several errors lead to only one message. */
export function offerRetry(text = '加载失败，点击重试'): void {
  document.querySelector('.retry')?.remove();
  const note = document.createElement('button');
  note.className = 'retry';
  note.textContent = text;
  note.onclick = () => {
    note.remove();
    void reloadPage();
  };
  document.body.append(note);
}
