/** A tab that holds a search form and, beneath it, the table of what was found. */
export function searchStep(name: string) {
  return {
    wrapper: `<div id="${name}-wrapper"><div id="${name}-content">%${name}-content%</div></div>`,
    content: `
      <div id="${name}" class="stack display-none">
        <div id="${name}-search" class="${name}-form-step card"></div>
        <div id="${name}-result" class="${name}-form-step"></div>
      </div>`,
  };
}
