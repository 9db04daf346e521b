/**
 * A new child of `el` for rows that take the place of others. Those stay, inert, for as long as the new ones load: the
 * page would spring up, and back. With a failure they go too, as they are not what was asked for.
 */
export function nextHost(el: Element): HTMLElement {
  const host = document.createElement('div');
  for (const child of [...el.children]) if (child.querySelector('#loading')) child.remove();
  const earlier = el.firstElementChild;
  el.append(host);
  if (!earlier) return host;

  earlier.toggleAttribute('inert', true);
  host.className = 'next-host';
  const observer = new MutationObserver(() => {
    if (host.querySelector('#loading')) return;
    observer.disconnect();
    const { bottom } = el.getBoundingClientRect();
    earlier.remove();
    host.className = '';
    // What was clicked stands below, and stays where it is.
    if (bottom < innerHeight) document.documentElement.scrollTop += el.getBoundingClientRect().bottom - bottom;
  });
  observer.observe(host, { childList: true, subtree: true });
  return host;
}
