/** A labelled input with the icon of its full search, and the places of what its live search finds. */
export function livePicker(name: string, field: string, searchIcon: string): string {
  return `
    <div class="live-picker">
      ${field}${searchIcon}
      <div class="live-picker-state"></div>
      <div id="${name}-result" class="live-picker-results display-none"></div>
    </div>`;
}
