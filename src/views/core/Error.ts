// biome-ignore lint/suspicious/noShadowRestrictedNames: a template object bears its controller's name
export const Error = {
  line: '<p>%tmp_time% - <span class="color-orange">%tmp_headline%</span>%tmp_detail%</p>',
};
