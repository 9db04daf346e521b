// biome-ignore lint/suspicious/noShadowRestrictedNames: a template object bears its controller's name
export const Error = {
  line: `
    <div class="debug-entry">
      <p class="debug-advice">%tmp_advice%</p>
      <p class="debug-line"><time>%tmp_time%</time> - <span class="color-orange">%tmp_headline%</span>%tmp_detail%</p>
    </div>`,
};
