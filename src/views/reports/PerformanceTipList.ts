/**
 * Formats a performance tip as a titled block, with a paragraph template for its description
 * lines.
 */
export const PerformanceTipList = {
  listItemTable:
    '<div class="performance-tip"><h2>%tmp_performance_tip_name%</h2>%tmp_performance_tip_description%</div>',
  listItemTableInner: '<p>%tmp_performance_tip_description_name%</p>',
};
