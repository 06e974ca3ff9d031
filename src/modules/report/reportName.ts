import { isErrorReport } from '../../common/tableRules';
import { cutText } from '../../core/utils/StringUtils';
import { wallNow } from '../../platform/clock';
import { versionLabel } from '../../platform/deviceInfo';
import type { ReportData } from '../persistence/data/ReportData';

/** How much of the description a report's name includes, in characters. */
const MAX_META = 64;

/** Creates the name under which a report is filed. */
export function reportName(description: string): string {
  const id = `${versionLabel()}_${wallNow()}`;
  const meta = cutText(description, MAX_META).replaceAll('/', '_');
  return isErrorReport(description) ? `/errors/${id}` : `/reports/${id}_${meta}`;
}

/** Returns a report's name as a URL path. The last part is encoded, because it contains the user's words. */
export const reportPath = ({ name }: ReportData): string => name!.replace(/[^/]+$/, encodeURIComponent);
