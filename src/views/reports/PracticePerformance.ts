/*
 * Assembles the practice performance screen from a navigation bar, a heading bar and an output
 * area for the chosen report.
 */
import { chartReport, subjectLine } from './chartReportParts';

/**
 * The name completes the id, so 'summary' gives practiceperformance-reportpracticesummary. Each
 * heading starts hidden inside a toolbar that is hidden too, so both must be revealed before a
 * title can be seen.
 */
const heading = (name: string, title: string) =>
  `<h2 id="practiceperformance-reportpractice${name}" class="display-none">${title}</h2>`;

export const PracticePerformance = chartReport(
  'PracticePerformance',
  `<nav id="practiceperformance-navigation" class="screen-only"></nav>
  <div class="toolbar practiceperformance-heading display-none">
    ${heading('summary', '%stringz_practiceperformance_incomesummary%')}
    ${heading('revenue', '%stringz_practiceperformance_topschemesrevenueanalysis%')}
    ${heading('statistics', '%stringz_practiceperformance_billingstatistics%')}
    ${heading('comparison', '%stringz_practiceperformance_monthlycomparison%')}
    ${subjectLine('PracticePerformance')}
  </div>
  <div id="practiceperformance-output" class="stack"></div>`,
);
