/** Where the page stands: a dialog brings its top into view for a while, and then leaves it as it was. */

const page = document.documentElement;

let leftAt: number | undefined;

const heldHeight = new MutationObserver(() => {
  if (!page.querySelector('#loading')) letHeightGo();
});

function letHeightGo(): void {
  heldHeight.disconnect();
  page.style.minHeight = '';
}

/** For what begins at its top, and so does not go back to where the page stood. */
export function scrollToTop(): void {
  leftAt = undefined;
  letHeightGo();
  page.scrollTop = 0;
}

export function showTopMeanwhile(): void {
  leftAt ??= page.scrollTop;
  page.scrollTop = 0;
}

export function endTopMeanwhile(): void {
  if (leftAt !== undefined) page.scrollTop = leftAt;
  leftAt = undefined;
}

/** For a list that may be emptied and read again: the page stays as long as it is until the rows are there. */
export function holdHeight(): void {
  page.style.minHeight = `${page.scrollHeight}px`;
  heldHeight.observe(page, { childList: true, subtree: true });
}
