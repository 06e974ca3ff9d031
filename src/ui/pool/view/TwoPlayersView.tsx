import { View } from 'react-native';
import { groupStyles } from './groupStyles';
import { SheetBox, type SheetProps } from './SheetBox';
import { SheetColumn } from './SheetColumn';

/** The score sheet for two players, with South at the left edge and North at the right. */
export function TwoPlayersView({ sheet }: SheetProps) {
  return (
    <SheetBox sheet={sheet} lineup="pool_lineup_2">
      <View style={[groupStyles.layer, groupStyles.row]}>
        <View style={groupStyles.West}>
          <SheetColumn sheet={sheet} side="South" column="whistCross" width={80} height={800} />
          <SheetColumn sheet={sheet} side="South" column="pool" width={80} height={800} threshold={52} />
          <SheetColumn sheet={sheet} side="South" column="heap" width={55} height={800} threshold={52} />
        </View>
        <View style={groupStyles.East}>
          <SheetColumn sheet={sheet} side="North" column="heap" width={55} height={800} threshold={52} />
          <SheetColumn sheet={sheet} side="North" column="pool" width={80} height={800} threshold={52} />
          <SheetColumn sheet={sheet} side="North" column="whistCross" width={80} height={800} />
        </View>
      </View>
    </SheetBox>
  );
}
